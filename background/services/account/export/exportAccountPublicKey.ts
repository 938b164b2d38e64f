/*
 * Gets the public key of an account as text once the password prompt has been passed. For a
 * hardware or QR account the stored record only serves to find the derive type and the index, and
 * the key is taken from an account that the device builds anew. For other accounts the stored
 * record supplies it. The requested key type then picks the field to return.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EConfirmOnDeviceType } from '@shared/enums/confirmOnDevice'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { KelvraLocalError } from '@shared/errors'
import type { DBAccount } from '@shared/types/dbAccount'

type AccountOnNetwork = { backgroundApi: BackgroundApi; accountId: string; networkId: string }

/** Of a hardware or air-gap wallet it comes from the device, which shows it for comparison. */
export async function exportAccountPublicKey({
  keyType,
  ...accountOnNetwork
}: AccountOnNetwork & { keyType: ECoreApiExportedSecretKeyType }): Promise<string> {
  const { backgroundApi, accountId, networkId } = accountOnNetwork
  const { serviceAccount, servicePassword } = backgroundApi
  const reason = EReasonForNeedPassword.RevealSecret
  // Awaited before the account is read or a device is involved, so a rejected prompt ends the
  // export here.
  await servicePassword.promptPasswordVerifyByAccount({ accountId, reason })
  const stored = await serviceAccount.getAccount({ accountId, networkId })
  const account = accountHelpers.isHwOrQrAccount({ accountId })
    ? await previewOnDevice({ ...accountOnNetwork, account: stored })
    : stored
  if (!account) throw new KelvraLocalError('exportAccountPublicKey ERROR: account not found')
  // Key types other than xpub read pub. An empty string in the chosen field counts as not found.
  const key = keyType === ECoreApiExportedSecretKeyType.xpub ? account.xpub : account.pub
  if (!key) throw new KelvraLocalError('publicKey not found')
  return key
}

async function previewOnDevice({
  backgroundApi: { serviceAccount, serviceBatchCreateAccount, serviceNetwork },
  accountId,
  networkId,
  account,
}: AccountOnNetwork & { account: DBAccount }): Promise<DBAccount | undefined> {
  const { deriveType } = await serviceNetwork.getDeriveTypeByDBAccount({ networkId, account })
  const wallet = { walletId: accountHelpers.getWalletIdFromAccountId({ accountId }), networkId, deriveType }
  // The preview works with indexes, so the indexed account id is first turned into them here.
  const { prepareParams } = await serviceAccount.getPrepareHDOrHWAccountsParams({
    ...wallet,
    indexedAccountId: account.indexedAccountId,
    confirmOnDevice: EConfirmOnDeviceType.EveryItem,
  })
  // One account is asked for, so the first result is taken; an empty list gives undefined, which
  // the caller reports as not found.
  const { accountsForCreate } = await serviceBatchCreateAccount.previewBatchBuildAccounts({
    ...wallet,
    indexes: prepareParams.indexes,
    showOnKelvra: true,
  })
  return accountsForCreate[0]
}
