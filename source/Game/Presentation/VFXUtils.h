#pragma once
#include "Data/Combat/VFXPlayerData.h"

namespace engine {
class Transform;
}

// Functions that attach effects to the joints of a model.
namespace Tessarin::VFXUtils {

// The names of the objects in a model on which effects can be played.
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

// Creates a copy of the template without a pool, and calls SetupVFX().
Transform& SpawnVFX(const Transform& original, Transform* parent, FXAttachmentTypes attachmentType,
                    bool resetTransform = true);
// Attaches the effect. Without a parent it is only reset.
void SetupVFX(Transform& instance, Transform* parent, FXAttachmentTypes attachmentType,
              bool resetTransform = true);
// Only the type Children makes it a child and resets it. Does nothing without a target.
void ApplyAttachment(Transform& subject, Transform* target, FXAttachmentTypes attachmentType,
                     bool resetTransform = true);

void ResetTransform(Transform& subject);
void RemoveConstraint(Transform& subject);

}  // namespace Tessarin::VFXUtils
