/*
 * Decides by the server's hash alone: an empty one and the reset marker both mean no password.
 */
import { RESET_CLOUD_SYNC_MASTER_PASSWORD_UUID } from '@shared/constants/vudad'
import type { VudadServerUserInfo } from '@shared/types/member'

export const isServerMasterPasswordSet = ({ pwdHash }: Pick<VudadServerUserInfo, 'pwdHash'>): boolean =>
  Boolean(pwdHash) && pwdHash !== RESET_CLOUD_SYNC_MASTER_PASSWORD_UUID
