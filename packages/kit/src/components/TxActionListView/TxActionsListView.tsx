import { getDisplayedActions } from '@chains/display'
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { ETxActionComponentType } from '@shared/enums/txActionComponentType'
import type { DecodedTxAction } from '@shared/types/decodedTx'
import { getTxActionMeta } from '../TxAction/getTxActionMeta'
import type { TxActionViewProps } from '../TxAction/TxActionViewProps'

type TxActionsListViewProps = Omit<TxActionViewProps, 'action'> & { componentType?: ETxActionComponentType }

/** For a transaction of which nothing is known but that it was there. */
const noAction: DecodedTxAction = { type: EDecodedTxActionType.UNKNOWN }

/** Shows a transaction by the first thing that it does. */
export function TxActionsListView({
  componentType = ETxActionComponentType.ListView,
  ...props
}: TxActionsListViewProps) {
  const { decodedTx } = props
  const [action = noAction] = getDisplayedActions({ decodedTx })
  const View = getTxActionMeta({ action }).components[componentType]
  return <View key={decodedTx.txid} {...props} action={action} />
}
