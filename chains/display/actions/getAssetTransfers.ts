/*
 * Takes the transfer out of an action, going by the action's type and not by whether the field is
 * filled.
 */
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import type { DecodedTxAction } from '@shared/types/decodedTx'

export type AssetTransfer = NonNullable<DecodedTxAction['assetTransfer']>

export function getAssetTransfer({ type, assetTransfer }: DecodedTxAction): AssetTransfer | undefined {
  return type === EDecodedTxActionType.ASSET_TRANSFER ? assetTransfer : undefined
}

export function getAssetTransfers(actions: DecodedTxAction[]): AssetTransfer[] {
  // An empty list makes `flatMap` drop the action.
  return actions.flatMap((action) => getAssetTransfer(action) ?? [])
}
