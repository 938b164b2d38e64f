import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { BuildUnsignedTxParams } from '@chains/base/types'
import { generateUUID } from '@shared/helpers/generateUUID'
import type { StakingInfo } from '@shared/types/stakingInfo'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { keepChosenTokens } from './keepChosenTokens'
import { refuseUnordered } from './refuseUnordered'

type Params = BuildUnsignedTxParams &
  Pick<UnsignedTx, 'isInternalSwap' | 'isInternalTransfer' | 'disableMev'> & {
    backgroundApi: BackgroundApi
    accountId: string
    networkId: string
    /** Ready made; else it is built. */
    unsignedTx?: UnsignedTx
    stakingInfo?: StakingInfo
    withoutNonce?: boolean
    /** For the steps of one send, of which none may go out twice. */
    withUuid?: boolean
    /** A step that was tried before is the same one. */
    uuid?: string
  }

/** A transaction as the confirmation takes it: built, with its nonce, and with what it is for. */
export async function prepareSendConfirmUnsignedTx({
  backgroundApi,
  accountId,
  networkId,
  unsignedTx: given,
  stakingInfo,
  isInternalSwap,
  isInternalTransfer,
  disableMev,
  withoutNonce,
  withUuid,
  uuid = withUuid ? generateUUID() : undefined,
  ...build
}: Params): Promise<UnsignedTx> {
  const { serviceAccount, serviceNetwork, serviceSend } = backgroundApi
  const account = { accountId, networkId }
  const { address: accountAddress, indexedAccountId } = await serviceAccount.getAccount(account)
  const { swapInfo, approveInfo, feeInfo, transfersInfo } = build
  const built = given ?? (await serviceSend.buildUnsignedTx({ ...account, ...build }))
  let unsignedTx: UnsignedTx = {
    ...built,
    isInternalSwap,
    isInternalTransfer,
    disableMev,
    ...(swapInfo && { swapInfo }),
    ...(stakingInfo && { stakingInfo }),
    ...(approveInfo && { approveInfo }),
    ...(feeInfo && { feeInfo }),
    // With its tokens as the chain counts them: some payments are built anew at the signature.
    ...(transfersInfo && { transfersInfo: built.transfersInfo ?? transfersInfo }),
  }
  if (isInternalTransfer) {
    await keepChosenTokens({ backgroundApi, networkId, transfersInfo: unsignedTx.transfersInfo ?? [] })
  }
  // Else the wallet has built it.
  if (given ?? build.encodedTx) await refuseUnordered({ ...account, unsignedTx })
  const { nonceRequired } = await serviceNetwork.getVaultSettings(account)
  // With a nonce of its own choice, the provider's server could have the order replace a waiting payment, or wait for
  // ever.
  const isNonceForeign = stakingInfo && build.prevNonce === undefined
  if (nonceRequired && (!unsignedTx.nonce || isNonceForeign) && !withoutNonce) {
    const nonce = await serviceSend.getNextNonce({ ...account, accountAddress })
    const nonceInfo = { nonce, isNext: true }
    unsignedTx = await serviceSend.updateUnsignedTx({ ...account, unsignedTx, nonceInfo })
  } else if (build.prevNonce !== undefined) unsignedTx.hasNextNonce = true
  return { ...unsignedTx, ...account, indexedAccountId, ...(uuid && { uuid }) }
}
