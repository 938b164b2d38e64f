import type { ComponentType } from 'react'
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { ETxActionComponentType } from '@shared/enums/txActionComponentType'
import type { DecodedTxAction } from '@shared/types/decodedTx'
import { TxActionFunctionCallDetailView } from './functionCall/TxActionFunctionCallDetailView'
import { TxActionFunctionCallListView } from './functionCall/TxActionFunctionCallListView'
import { TxActionTokenApproveDetailView } from './tokenApprove/TxActionTokenApproveDetailView'
import { TxActionTokenApproveListView } from './tokenApprove/TxActionTokenApproveListView'
import { TxActionTransferDetailView } from './transfer/TxActionTransferDetailView'
import { TxActionTransferListView } from './transfer/TxActionTransferListView'
import type { TxActionViewProps } from './TxActionViewProps'
import { TxActionUnknownDetailView } from './unknown/TxActionUnknownDetailView'
import { TxActionUnknownListView } from './unknown/TxActionUnknownListView'

type TxActionMeta = { components: Record<ETxActionComponentType, ComponentType<TxActionViewProps>> }

const { ListView, DetailView } = ETxActionComponentType

const metas: Partial<Record<EDecodedTxActionType, TxActionMeta>> = {
  [EDecodedTxActionType.ASSET_TRANSFER]: {
    components: { [ListView]: TxActionTransferListView, [DetailView]: TxActionTransferDetailView },
  },
  [EDecodedTxActionType.TOKEN_APPROVE]: {
    components: { [ListView]: TxActionTokenApproveListView, [DetailView]: TxActionTokenApproveDetailView },
  },
  [EDecodedTxActionType.FUNCTION_CALL]: {
    components: { [ListView]: TxActionFunctionCallListView, [DetailView]: TxActionFunctionCallDetailView },
  },
}

const otherMeta: TxActionMeta = {
  components: { [ListView]: TxActionUnknownListView, [DetailView]: TxActionUnknownDetailView },
}

/** The views of a kind of action. */
export const getTxActionMeta = ({ action }: { action: DecodedTxAction }): TxActionMeta =>
  metas[action.type] ?? otherMeta
