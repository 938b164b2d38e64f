/*
 * Picks the component that shows a chain's own facts about a transaction. The network's
 * implementation is the key into a fixed table, and the same props go to whichever component is
 * found there.
 */
import type { ComponentType } from 'react'
import { networkHelpers } from '@shared/networks/networkHelpers'
import {
  IMPL_ALGO,
  IMPL_CFX,
  IMPL_COSMOS,
  IMPL_DNX,
  IMPL_LIGHTNING,
  IMPL_LIGHTNING_TESTNET,
  IMPL_NEAR,
  IMPL_SOL,
  IMPL_TON,
  IMPL_TRON,
  IMPL_XRP,
} from '@shared/networks/chainImpls'
import type { VaultSettings } from '@shared/types/vaultSettings'
import { ExtraInfoLightning } from './ExtraInfoLightning'
import { ExtraInfoTon } from './ExtraInfoTon'
import { ExtraInfoTron } from './ExtraInfoTron'
import {
  TxExtraInfoAlgo,
  TxExtraInfoCosmos,
  TxExtraInfoDnx,
  TxExtraInfoSol,
  TxExtraInfoXrp,
  TxStorageDeposit,
} from './txExtraInfos'

export type ExtraInfoProps = { accountId: string; networkId: string; vaultSettings: VaultSettings }

/**
 * Chains may share a component, as both Lightning networks do. The undefined in the type makes the
 * lookup below allow for chains that have no entry.
 */
const extraInfos: Record<string, ComponentType<ExtraInfoProps> | undefined> = {
  [IMPL_SOL]: TxExtraInfoSol,
  [IMPL_TRON]: ExtraInfoTron,
  [IMPL_COSMOS]: TxExtraInfoCosmos,
  [IMPL_TON]: ExtraInfoTon,
  [IMPL_DNX]: TxExtraInfoDnx,
  [IMPL_XRP]: TxExtraInfoXrp,
  [IMPL_ALGO]: TxExtraInfoAlgo,
  [IMPL_CFX]: TxStorageDeposit,
  [IMPL_NEAR]: TxStorageDeposit,
  [IMPL_LIGHTNING]: ExtraInfoLightning,
  [IMPL_LIGHTNING_TESTNET]: ExtraInfoLightning,
}

/** What only some chains have to tell of a transaction. */
export function TxConfirmExtraInfo(props: ExtraInfoProps) {
  // The result is rendered as a component, not called, so its hooks stay its own when the network
  // changes.
  const ExtraInfo = extraInfos[networkHelpers.getNetworkImpl(props)]
  return ExtraInfo && <ExtraInfo {...props} />
}
