/*
 * Lists the decoded transactions from the store in their detail view. Whether this is a single
 * send of the native token is judged over the whole list, so each entry gets the same flag and the
 * same amount.
 */
import { TxActionsListView } from '@kit/components/TxActionListView/TxActionsListView'
import {
  useDecodedTxsAtom,
  useNativeTokenTransferAmountToUpdateAtom,
} from '@kit/states/jotai/contexts/signatureConfirm'
import { ETxActionComponentType } from '@shared/enums/txActionComponentType'
import { isSingleNativeSend } from './calculateNativeAmount'

/** Each transaction by its main action, as the history shows it. */
export function TxActionsContainer() {
  const [{ decodedTxs }] = useDecodedTxsAtom()
  const [nativeAmount] = useNativeTokenTransferAmountToUpdateAtom()
  return decodedTxs.map((decodedTx, index) => (
    <TxActionsListView
      key={index}
      componentType={ETxActionComponentType.DetailView}
      decodedTx={decodedTx}
      isSendNativeToken={isSingleNativeSend(decodedTxs)}
      nativeTokenTransferAmountToUpdate={nativeAmount}
    />
  ))
}
