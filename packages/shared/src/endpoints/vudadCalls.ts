import type { SimulatedEmail } from '@platform/ports/loginProvider'
import type { EVudadEmailOTPScene } from '@shared/enums/vudadEmailOTPScene'
import type { VudadDevice, VudadServerUserInfo } from '@shared/types/member'
import type { ServerSyncItem } from '@shared/types/serverSyncItem'
import type { SyncCheck, SyncCheckReply, SyncDownload, SyncUpload } from '@shared/types/syncRequests'
import { get, post, type Nothing } from './defineCall'

/** The membership. Each call names the member's login and the installation: `serviceVudad.callAsMember` makes them. */
export const vudadCalls = {
  loginVudad: post<Nothing, { inviteCode?: string; emails?: string[] }>('/vudad/v1/user/login'),
  logoutVudad: post<Nothing, Nothing>('/vudad/v1/user/logout'),
  fetchVudadUserInfo: get<Nothing, VudadServerUserInfo>('/vudad/v1/user/info'),
  fetchVudadDevices: get<Nothing, VudadDevice[]>('/vudad/v1/user/devices'),
  logoutVudadDevice: post<{ instanceId: string }, Nothing>('/vudad/v1/user/device/:instanceId'),
  /** A local server mails nothing: its answer has the e-mail. */
  sendVudadEmailOTP: post<{ scene: EVudadEmailOTPScene }, { uuid: string; simulatedEmail?: SimulatedEmail }>(
    '/vudad/v1/user/email-otp',
  ),
  deleteVudadAccount: post<{ uuid: string; emailOTP: string }, { ok: boolean }>('/vudad/v1/user/delete'),
  /** For the support chat. */
  fetchCustomerJWT: get<Nothing, { token?: string }>('/vudad/v1/user/customer-jwt'),
  checkVudadSync: post<SyncCheck, SyncCheckReply>('/vudad/v1/sync/check', { everyRowCounts: true }),
  downloadVudadSync: post<SyncDownload, { serverData: ServerSyncItem[]; pwdHash?: string }>(
    '/vudad/v1/sync/download',
    { everyRowCounts: true },
  ),
  uploadVudadSync: post<SyncUpload, { serverTime?: number }>('/vudad/v1/sync/upload'),
  /** What proves the master password, once one is set. */
  fetchVudadSyncLock: get<Nothing, { lock?: ServerSyncItem }>('/vudad/v1/sync/lock'),
}
