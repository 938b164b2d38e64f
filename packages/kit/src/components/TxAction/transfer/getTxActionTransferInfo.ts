import type { IntlShape } from 'react-intl'
import { EOnChainHistoryTxType } from '@shared/endpoints/serverEnums'
import { ETranslations } from '@shared/locale/ETranslations'
import type { DecodedTx, DecodedTxAction, DecodedTxTransferInfo } from '@shared/types/decodedTx'

type Params = { action: DecodedTxAction; decodedTx: DecodedTx; isUTXO?: boolean; intl: IntlShape }
type Transfers = DecodedTxTransferInfo[]
type Sides = { from?: string; to?: string; sends: Transfers; receives: Transfers }

const findIcon = (transfers: Transfers, wantsNFT: boolean) =>
  transfers.find(({ isNFT = false }) => isNFT === wantsNFT)?.icon

/** The one address that all have in common. */
function findOnly(addresses: string[]): string | undefined {
  const distinct = new Set(addresses)
  return distinct.size === 1 ? addresses[0] : undefined
}

/** A transaction of coins lists all that goes in and out, the account's own change too. */
function findUTXOTarget(
  { sends, receives, ...named }: Sides,
  { decodedTx: { payload }, intl }: Params,
): string {
  const describe = (transfers: Transfers, side: 'from' | 'to') => {
    const foreign = transfers.filter(({ isOwn }) => !isOwn)
    if (foreign.length > 1) {
      return intl.formatMessage({ id: ETranslations.global_count_addresses }, { count: foreign.length })
    }
    // Of a payment to oneself all are own, and the change may come first.
    const meant = transfers.find((transfer) => transfer[side] === named[side])
    return (foreign[0] ?? meant ?? transfers[0])?.[side] ?? ''
  }
  if (payload?.type === EOnChainHistoryTxType.Send) return describe(receives, 'to')
  if (payload?.type === EOnChainHistoryTxType.Receive) return describe(sends, 'from')
  return ''
}

function findTarget(sides: Sides, params: Params): string {
  const { from = '', to = '', sends, receives } = sides
  if (sends.length > 0 && receives.length === 0) return findOnly(sends.map((send) => send.to)) ?? to
  if (receives.length > 0 && sends.length === 0)
    return findOnly(receives.map((receive) => receive.from)) ?? from
  return params.isUTXO ? findUTXOTarget(sides, params) : to
}

/** What a transfer moves, and with whom. */
export function getTxActionTransferInfo(params: Params) {
  const transfer = params.action.assetTransfer
  const { from, to, sends = [], receives = [], label = '' } = transfer ?? {}
  const isToSelf =
    Boolean(from) &&
    from === to &&
    sends.length > 0 &&
    sends[0]?.tokenIdOnNetwork === receives[0]?.tokenIdOnNetwork
  return {
    from,
    to,
    label,
    application: transfer?.application,
    isInternalStaking: transfer?.isInternalStaking,
    internalStakingLabel: transfer?.internalStakingLabel,
    sends,
    // What comes back from oneself was never away.
    receives: isToSelf ? [] : receives,
    transferTarget: findTarget({ from, to, sends, receives }, params),
    sendNFTIcon: findIcon(sends, true),
    sendTokenIcon: findIcon(sends, false),
    receiveNFTIcon: findIcon(receives, true),
    receiveTokenIcon: findIcon(receives, false),
  }
}

export type TxActionTransferInfo = ReturnType<typeof getTxActionTransferInfo>
