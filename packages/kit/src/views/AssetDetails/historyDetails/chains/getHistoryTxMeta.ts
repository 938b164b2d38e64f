import type { ComponentType } from 'react'
import { EHistoryTxDetailsBlock } from '@shared/enums/historyTxDetailsBlock'
import {
  IMPL_ADA,
  IMPL_ALGO,
  IMPL_DNX,
  IMPL_LIGHTNING,
  IMPL_LIGHTNING_TESTNET,
  IMPL_TRON,
  IMPL_XRP,
} from '@shared/networks/chainImpls'
import { createTxAttributes } from './createTxAttributes'
import type { HistoryBlockProps } from './HistoryBlockProps'
import {
  listAlgorandAttributes,
  listDynexAttributes,
  listLightningAttributes,
  listTronAttributes,
  listXrpAttributes,
} from './txAttributes'
import { LightningTxFlow, SignerTxFlow } from './TxFlows'

type HistoryTxMeta = Partial<Record<EHistoryTxDetailsBlock, ComponentType<HistoryBlockProps>>>

const { Flow, Attributes } = EHistoryTxDetailsBlock

const lightning: HistoryTxMeta = {
  [Flow]: LightningTxFlow,
  [Attributes]: createTxAttributes(listLightningAttributes),
}
const metas: Record<string, HistoryTxMeta | undefined> = {
  [IMPL_LIGHTNING]: lightning,
  [IMPL_LIGHTNING_TESTNET]: lightning,
  [IMPL_XRP]: { [Attributes]: createTxAttributes(listXrpAttributes) },
  [IMPL_ADA]: { [Flow]: SignerTxFlow },
  [IMPL_DNX]: { [Flow]: SignerTxFlow, [Attributes]: createTxAttributes(listDynexAttributes) },
  [IMPL_ALGO]: { [Attributes]: createTxAttributes(listAlgorandAttributes) },
  [IMPL_TRON]: { [Attributes]: createTxAttributes(listTronAttributes) },
}
const noMeta: HistoryTxMeta = {}

/** What a chain shows in its own way; the parties (`Flow`) in place of the ordinary rows. */
export const getHistoryTxMeta = ({ impl }: { impl: string }): HistoryTxMeta => metas[impl] ?? noMeta
