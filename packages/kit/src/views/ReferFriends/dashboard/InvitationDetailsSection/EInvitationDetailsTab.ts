/**
 * Names the two tabs between which the invitation details switch.
 */
export enum EInvitationDetailsTab {
  REWARD = 'reward',
  REFERRAL = 'referral',
}
