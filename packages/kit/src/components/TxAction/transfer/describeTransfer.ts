import type { IntlShape } from 'react-intl'
import { getStakingActionLabel } from '@chains/display'
import { EDecodedTxDirection, EReplaceTxType } from '@shared/enums/decodedTx'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'
import { findPerpMove, namePerpSide } from '@shared/perps/findPerpMove'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { StakingInfo } from '@shared/types/stakingInfo'
import type { SwapTxInfo } from '@shared/types/swapTxInfo'
import type { TxActionAvatar } from '../common/TxActionAvatar'
import { translateServerLabel } from '../common/translateServerLabel'
import type { TxActionDescription } from '../common/TxActionCommonDescription'
import type { TxActionViewProps } from '../TxActionViewProps'
import { buildTransferChangeInfo } from './buildTransferChangeInfo'
import { getShownTransfers, type ShownTransfers } from './getShownTransfers'
import { identifyTransfer } from './identifyTransfer'
import { getTxActionTransferInfo, type TxActionTransferInfo } from './getTxActionTransferInfo'
import { sumByToken } from './sumByToken'

type TransferDescription = ShownTransfers & {
  info: TxActionTransferInfo
  title: string
  /** What went out wasn't sent by the account. */
  isUnsigned: boolean
  avatar: TxActionAvatar
  description: TxActionDescription
  change: string
  /** What was given for it. */
  counterChange?: string
  fiatValue?: string
}

const { OUT, IN } = EDecodedTxDirection

/** The server's own name for it comes before ours, but it doesn't know what the user has ordered. */
function getTitle({
  isCancellation,
  isUnsigned,
  perpMove,
  swapInfo,
  stakingInfo,
  shown: { sends, receives },
  info,
  intl,
}: {
  isCancellation: boolean
  isUnsigned: boolean
  perpMove: ReturnType<typeof findPerpMove>
  swapInfo?: SwapTxInfo
  stakingInfo?: StakingInfo
  shown: ShownTransfers
  info: TxActionTransferInfo
  intl: IntlShape
}): string {
  if (isCancellation) return intl.formatMessage({ id: ETranslations.transaction_cancel })
  if (isUnsigned) return intl.formatMessage({ id: ETranslations.history_not_sent_by_you })
  if (perpMove === 'deposit') return intl.formatMessage({ id: ETranslations.transaction_deposit })
  if (swapInfo) {
    const isBridge = swapInfo.sender.token.networkId !== swapInfo.receiver.token.networkId
    return intl.formatMessage({
      id: isBridge ? ETranslations.swap_page_bridge : ETranslations.swap_page_swap,
    })
  }
  if (stakingInfo) return getStakingActionLabel({ stakingInfo })
  const name = info.internalStakingLabel || translateServerLabel(info.label, intl)
  if (name) return name
  if (sends.length > 0 && receives.length > 0) return intl.formatMessage({ id: ETranslations.swap_page_swap })
  if (receives.length > 0) return intl.formatMessage({ id: ETranslations.transaction_receive })
  if (sends.length > 0) return intl.formatMessage({ id: ETranslations.transaction_send })
  return intl.formatMessage({ id: ETranslations.transaction__contract_interaction })
}

function getAvatar(
  { sends: [send], receives: [receive] }: ShownTransfers,
  { networkId }: DecodedTx,
): TxActionAvatar {
  const tokens = [send, receive].flatMap((transfer) =>
    transfer ? identifyTransfer(transfer, networkId) : [],
  )
  if (send && receive) return { src: [send.icon, receive.icon], tokens, isNFT: send.isNFT && receive.isNFT }
  const only = send ?? receive
  return { src: only?.icon, tokens, isNFT: only?.isNFT }
}

type Params = TxActionViewProps & {
  /** Of the network's own coin, for which no token is to pass. */
  coinSymbol?: string
  isUTXO?: boolean
  intl: IntlShape
}

/** All that a view tells of a transfer. */
export function describeTransfer(params: Params): TransferDescription {
  const { formatMessage } = params.intl
  const info = getTxActionTransferInfo(params)
  const shown = getShownTransfers({ ...params, info })
  const { sends, receives } = shown
  const isUnsigned = sends.some((send) => send.isUnsigned)
  const { networkId } = params.decodedTx
  const isAlone = sumByToken([...sends, ...receives]).length === 1
  const row = { networkId, coinSymbol: params.coinSymbol, isAlone }
  // It pays nothing to the account itself.
  const isCancellation = params.replaceType === EReplaceTxType.Cancel
  const sent = buildTransferChangeInfo({
    transfers: isCancellation ? sends.filter(({ amount }) => toDecimal(amount).gt(0)) : sends,
    direction: isCancellation ? undefined : OUT,
    ...row,
  })
  const received = buildTransferChangeInfo({ transfers: receives, direction: IN, ...row })

  const { transferTarget: target, application } = info
  const perpMove = findPerpMove({ ...info, networkId, swapInfo: params.swapInfo })
  const provider = perpMove
    ? formatMessage({ id: namePerpSide(perpMove) })
    : (application?.name ?? params.stakingInfo?.protocol)
  const isReceived = receives.length > 0 && sends.length === 0
  const isAddress = [
    info.from,
    info.to,
    ...[...info.sends, ...info.receives].flatMap(({ from, to }) => [from, to]),
  ].includes(target)
  return {
    ...shown,
    info,
    title: getTitle({ ...params, isCancellation, isUnsigned, perpMove, shown, info }),
    isUnsigned,
    avatar: getAvatar(shown, params.decodedTx),
    description: provider
      ? { children: provider }
      : {
          prefix:
            target &&
            formatMessage({ id: isReceived ? ETranslations.content__from : ETranslations.content__to }),
          icon: isUnsigned ? 'ErrorOutline' : undefined,
          ...(isAddress ? { originalAddress: target } : { children: target }),
        },
    change: isCancellation ? sent.change : received.change || sent.change,
    counterChange: received.change && sent.change ? sent.change : undefined,
    fiatValue: received.change && sent.change ? undefined : (received.fiatValue ?? sent.fiatValue),
  }
}
