#pragma once
#include "Data/Combat/VFXPlayerData.h"

namespace engine {
class Transform;
}

// How effects are attached to the joints of a figure.
namespace Tessarin::VFXUtils {

// The names that a figure gives the objects on which effects can play.
inline constexpr std::string_view kJointChar = "joint_Char", kJointHead = "joint_Head_01",
                                  kJointLeftHand = "joint_HandLT_01", kJointRightHand = "joint_HandRT_01",
                                  kJointLeftWeapon = "joint_WeaponLT_01",
                                  kJointRightWeapon = "joint_WeaponRT_01", kJointLeftFoot = "joint_FootLT_01",
                                  kJointRightFoot = "joint_FootRT_01", kJointLeftKnee = "joint_KneeLT_01",
                                  kJointRightKnee = "joint_KneeRT_01", kJointLeftHip = "joint_HipLT_01",
                                  kJointRightHip = "joint_HipRT_01",
                                  kJointLeftClavicle = "joint_ClavicleLT_01",
                                  kJointRightClavicle = "joint_ClavicleRT_01",
                                  kJointLeftShoulder = "joint_ShoulderLT_01",
                                  kJointRightShoulder = "joint_ShoulderRT_01",
                                  kJointLeftElbow = "joint_ElbowLT_01", kJointRightElbow = "joint_ElbowRT_01",
                                  kJointPelvis = "joint_Pelvis_01", kJointTorsoA = "joint_TorsoA_01",
                                  kJointTorsoB = "joint_TorsoB_01", kJointTorsoC = "joint_TorsoC_01",
                                  kJointNeck = "joint_NeckA_01";

// A copy of the template, without a pool, set up by SetupVFX.
Transform& SpawnVFX(const Transform& original, Transform* parent, FXAttachmentTypes attachmentType,
                    bool resetTransform = true);
// Attaches it; without a parent it is only reset.
void SetupVFX(Transform& instance, Transform* parent, FXAttachmentTypes attachmentType,
              bool resetTransform = true);
// Only the type Children makes it a child, and only then is it reset. Without a target nothing happens.
void ApplyAttachment(Transform& subject, Transform* target, FXAttachmentTypes attachmentType,
                     bool resetTransform = true);

void ResetTransform(Transform& subject);
void RemoveConstraint(Transform& subject);

}  // namespace Tessarin::VFXUtils
