import type { ShownText } from '@shared/types/shownValues'

/** What the membership server knows of a member. */
export type VudadServerUserInfo = {
  userId: string
  salt: string
  /** Names the master password that is set; empty, or `RESET_CLOUD_SYNC_MASTER_PASSWORD_UUID`, without one. */
  pwdHash: string
  emails?: string[]
  /** The member's own referral code. */
  inviteCode?: string
  isEnableVudad: boolean
  isVudadDeviceLimitExceeded: boolean
}

/** An installation on which the member is logged in. */
export type VudadDevice = {
  instanceId: string
  /** In milliseconds. */
  lastLoginTime: number
  /** Begins with ios, android, desktop, web or extension. */
  platform: string
  platformName: ShownText
  version: ShownText
  deviceName: ShownText
}
