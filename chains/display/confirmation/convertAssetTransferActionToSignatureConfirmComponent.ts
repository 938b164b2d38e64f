/*
 * Lists what an asset transfer does: an amount asked back, what goes out, what comes in, where a
 * swap's proceeds arrive, and whom the transaction goes to. First it settles whether the action
 * belongs to the swap or staking order in unsignedTx, and whether a swap is carried out by a call
 * or by paying an address. The labels, the form of incoming amounts and the kind of the last
 * address all follow from that.
 */
import { EParseTxComponentType, ETransferDirection } from '@shared/enums/txDisplay'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { getMovedContract, getMovedItem } from '@shared/nfts/nftIds'
import { writeBalance } from '@shared/numbers/writeBalance'
import { findPerpMove } from '@shared/perps/findPerpMove'
import type { DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { StakingInfo } from '@shared/types/stakingInfo'
import type { SwapTxInfo } from '@shared/types/swapTxInfo'
import type { TxDisplayComponent, TxDisplayInternalAsset } from '@shared/types/txDisplay'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import type { AssetTransfer } from '../actions/getAssetTransfers'
import { buildAddressComponent } from './buildAddressComponent'
import { buildContractComponents } from './buildContractComponents'
import { translate } from './translate'

type Params = {
  assetTransfer: AssetTransfer
  unsignedTx: UnsignedTx
  networkId?: string
  isUTXO?: boolean
}

export function convertAssetTransferActionToSignatureConfirmComponent({
  assetTransfer: { sends, receives, to, isInternalSwap, isInternalStaking },
  unsignedTx,
  networkId,
  isUTXO,
}: Params): TxDisplayComponent[] {
  const { payee, swapBuildResData } = unsignedTx.swapInfo ?? {}
  // Only the action marked as staking shows this, so other transfers in the same transaction don't
  // repeat it.
  const asked = isInternalStaking ? unsignedTx.stakingInfo?.asked : undefined
  const deposit = swapBuildResData?.deposit
  // What a server put in a swap's place, or beside it, is a payment: nothing comes back for it.
  const swapInfo = isInternalSwap || deposit ? unsignedTx.swapInfo : undefined
  // A deposit or a payee means that the swap is done by paying an address, not by calling a
  // contract. Comparing with undefined also lets TypeScript narrow swapInfo where isPaid is
  // checked, which buildPromise needs.
  const isPaid = swapInfo !== undefined && Boolean(deposit ?? payee)
  const sendLabel = swapInfo ? ETranslations.global_pay : ETranslations.global_asset
  const receiveLabel = swapInfo ? ETranslations.sign_swap_estimate_receive : ETranslations.global_asset
  const components: TxDisplayComponent[] = [
    ...(asked ? [buildAsked(asked)] : []),
    ...sends.map((send) => buildAsset(send, sendLabel, ETransferDirection.Out)),
    ...receives.map((receive) =>
      isPaid ? buildPromise(receive, swapInfo) : buildAsset(receive, receiveLabel, ETransferDirection.In),
    ),
  ]

  // This gets the filtered swapInfo, so a payment beside a swap is judged as a payment of its own.
  const isPerpDeposit = findPerpMove({ networkId, sends, receives, swapInfo }) === 'deposit'
  // The tag goes on one address only: where a swap's proceeds arrive, or else the recipient.
  const whose = isPerpDeposit
    ? { tags: [{ name: translate(ETranslations.perp_your_trading_account), type: 'success' }] }
    : {}
  if (swapInfo) {
    components.push(
      buildAddressComponent({
        ...whose,
        label: ETranslations.swap_history_detail_received_address,
        address: swapInfo.receivingAddress,
        networkId: swapInfo.receiver.accountInfo.networkId,
      }),
    )
  }

  // Staking on a chain of coins pays an address, so it gets a recipient instead of a contract. An
  // empty address adds no entry in either branch.
  const isToContract = (swapInfo && !isPaid) || (isInternalStaking && !isUTXO)
  if (isToContract) components.push(...buildContractComponents(to))
  else if (to) {
    const label = isPaid ? ETranslations.sig_deposit_address_label : ETranslations.global_to
    // With a swap, the tag is already on the receiving address above. Spreading false then adds
    // nothing.
    components.push(
      buildAddressComponent({ label, address: to, isNavigable: false, ...(!swapInfo && whose) }),
    )
  }
  return components
}

/** Without a sign: nothing moves yet. */
const buildAsked = ({ amount, token }: NonNullable<StakingInfo['asked']>): TxDisplayComponent => ({
  type: EParseTxComponentType.Token,
  label: translate(ETranslations.global_asset),
  token: { info: { ...token, logoURI: token.logoURI ?? '' } },
  amountParsed: amount,
})

/** No gain yet: the transaction itself brings nothing. */
const buildPromise = (
  { amount, symbol }: DecodedTxTransferInfo,
  { swapBuildResData }: SwapTxInfo,
): TxDisplayComponent => ({
  type: EParseTxComponentType.Default,
  label: appLocale.intl.formatMessage(
    { id: ETranslations.swap_promised_by },
    { provider: swapBuildResData.result.info.providerName },
  ),
  value: `${writeBalance(amount)} ${symbol}`,
})

function buildAsset(
  {
    name,
    icon,
    symbol,
    tokenIdOnNetwork,
    isNative,
    amount,
    networkId,
    isNFT,
    NFTType,
  }: DecodedTxTransferInfo,
  label: ETranslations,
  transferDirection: ETransferDirection,
): TxDisplayInternalAsset {
  // The amount is in amountParsed, while amount stays empty. The contract and the item are both
  // read from tokenIdOnNetwork, depending on isNFT.
  return {
    type: EParseTxComponentType.InternalAssets,
    label: translate(label),
    name,
    icon,
    symbol,
    tokenAddress: getMovedContract({ isNFT, tokenIdOnNetwork }),
    isNative,
    amount: '',
    amountParsed: amount,
    networkId,
    isNFT,
    NFTType,
    itemId: getMovedItem({ isNFT, tokenIdOnNetwork }),
    transferDirection,
  }
}
