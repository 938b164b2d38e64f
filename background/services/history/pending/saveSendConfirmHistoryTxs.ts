/*
 * Builds the history record of a sent transaction from the vault's own record, the encrypted
 * encoded transaction and, for a replacement, what describeReplacement tells of the one replaced.
 * Everything is gathered before the single write at the end, so a failure in any step stores
 * nothing.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vaultFactory } from '@chains/vaultFactory'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { ReplaceTxInfo } from '@shared/types/replaceTxInfo'
import type { SignedTx } from '@shared/types/signedTx'
import { describeReplacement } from './describeReplacement'
import { encryptEncodedTx } from './encryptEncodedTx'
import { getApiAccount } from '../../account/queries/getApiAccount'

/** Keeps a transaction that has just been sent as pending. From here on its nonce counts as used. */
export async function saveSendConfirmHistoryTxs({
  backgroundApi,
  accountId,
  networkId,
  data: { signedTx, decodedTx },
  replaceTxInfo,
}: {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
  data: { signedTx: SignedTx; decodedTx: DecodedTx }
  replaceTxInfo?: ReplaceTxInfo
}): Promise<void> {
  const [vault, account] = await Promise.all([
    vaultFactory.getVault({ accountId, networkId }),
    getApiAccount({ backgroundApi, accountId, networkId }),
  ])
  const [historyTx, encodedTxEncrypted, replacement] = await Promise.all([
    vault.buildHistoryTx({ ...account, decodedTx, signedTx, isSigner: true, isLocalCreated: true }),
    encryptEncodedTx({ backgroundApi, networkId, signedTx }),
    replaceTxInfo && describeReplacement({ backgroundApi, account, replaceTxInfo }),
  ])
  // What the signed transaction carries wins; the replacement's value only fills in where it is
  // undefined.
  const { stakingInfo = replacement?.stakingInfo, swapInfo = replacement?.swapInfo } = signedTx
  // The order of the spreads counts: the replacement overrides the vault's record, and the two
  // fields chosen above come after it, or its values would win again. Without a replacement,
  // spreading undefined adds nothing.
  const pendingTx = {
    ...historyTx,
    ...replacement,
    stakingInfo,
    swapInfo,
    decodedTx: { ...historyTx.decodedTx, encodedTxEncrypted },
  }
  await backgroundApi.simpleDb.localHistory.saveLocalHistoryTxs({ ...account, pendingTxs: [pendingTx] })
}
