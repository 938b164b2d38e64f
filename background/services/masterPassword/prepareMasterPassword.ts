/*
 * Gets the master password from a dialog and turns it into the two sealed forms of one secret. A
 * first password has a new secret made and sealed under it; an existing one has to open the secret
 * in the server's lock. Both ways meet in the seal for this device, made with the passcode.
 * Nothing is stored or sent here: the caller does that with what is returned.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { decodeSensitiveTextAsync } from '@secret/index'
import type { VudadServerUserInfo } from '@shared/types/member'
import {
  encryptSecurityPassword,
  encryptSecurityPasswordForServer,
} from '../cloudSync/seal/encryptedSecurityPassword'
import { createSecurityPassword, hashMasterPassword } from '../cloudSync/seal/securityPassword'

type Prepared = {
  masterPasswordUUID: string
  encryptedSecurityPasswordR1: string
  /** For the lock, by which the member's other devices prove the master password. */
  encryptedSecurityPasswordR1ForServer: string
}

/** Asks the member for the master password, or for a first one, and seals its secret for this device. */
export async function prepareMasterPassword({
  backgroundApi,
  passcode,
  serverUserInfo,
  isRegister,
}: {
  backgroundApi: BackgroundApi
  passcode: string
  serverUserInfo: VudadServerUserInfo
  isRegister: boolean
}): Promise<Prepared> {
  const { serviceMasterPassword, serviceSetting, serviceVudad } = backgroundApi
  const { displayEmail: email } = await serviceVudad.getLocalUserInfo()
  // Comes back encoded. Each branch below decodes it for itself, so it must not be decoded here.
  const { masterPassword } = await serviceVudad.promptVudadLoginPasswordDialog({
    email,
    serverUserInfo,
    ...(isRegister ? { isRegister } : { isVerifyMasterPassword: true }),
  })
  const member = { accountSalt: serverUserInfo.salt, vudadUserId: serverUserInfo.userId }
  // A first password gets a random id, which tells nothing about it. Later devices take over the
  // server's id, by which `setupMasterPassword` sees whether their record is still current.
  const masterPasswordUUID = isRegister ? crypto.randomUUID() : serverUserInfo.pwdHash
  const { securityPasswordR1, encryptedSecurityPasswordR1ForServer } = isRegister
    ? await createSecret({ member, masterPasswordUUID, masterPassword })
    : await serviceMasterPassword.verifyServerMasterPasswordByServerUserInfo({
        serverUserInfo,
        masterPassword,
      })
  // The same parts as in `openLocalSecurityPassword`; a different one here would leave a record
  // that its own passcode can't open.
  const encryptedSecurityPasswordR1 = await encryptSecurityPassword({
    ...member,
    masterPasswordUUID,
    securityPassword: securityPasswordR1,
    localPasscode: await decodeSensitiveTextAsync({ encodedText: passcode }),
    instanceId: await serviceSetting.getInstanceId(),
  })
  return { masterPasswordUUID, encryptedSecurityPasswordR1, encryptedSecurityPasswordR1ForServer }
}

async function createSecret({
  member,
  masterPasswordUUID,
  masterPassword: encoded,
}: {
  member: { accountSalt: string; vudadUserId: string }
  masterPasswordUUID: string
  masterPassword: string
}) {
  const masterPassword = await decodeSensitiveTextAsync({ encodedText: encoded })
  // Made without the master password, which only seals it.
  const securityPasswordR1 = await createSecurityPassword(member)
  // Id, salt, user id and hash must match what `verifyServerMasterPassword` passes when it opens
  // the seal on another device.
  const encryptedSecurityPasswordR1ForServer = await encryptSecurityPasswordForServer({
    ...member,
    securityPassword: securityPasswordR1,
    masterPassword,
    masterPasswordUUID,
    masterPasswordHash: await hashMasterPassword({ ...member, rawMasterPassword: masterPassword }),
  })
  return { securityPasswordR1, encryptedSecurityPasswordR1ForServer }
}
