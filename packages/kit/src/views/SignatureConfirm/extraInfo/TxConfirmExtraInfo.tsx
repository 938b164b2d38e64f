import type { ComponentType } from 'react'
import { networkHelpers } from '@shared/networks/networkHelpers'
import {
  IMPL_ALGO,
  IMPL_COSMOS,
  IMPL_DNX,
  IMPL_LIGHTNING,
  IMPL_LIGHTNING_TESTNET,
  IMPL_SOL,
  IMPL_TON,
  IMPL_TRON,
  IMPL_XRP,
} from '@shared/networks/chainImpls'
import { ExtraInfoLightning } from './ExtraInfoLightning'
import { ExtraInfoTron } from './ExtraInfoTron'
import {
  TxExtraInfoAlgo,
  TxExtraInfoCosmos,
  TxExtraInfoDnx,
  TxExtraInfoSol,
  TxExtraInfoTon,
  TxExtraInfoXrp,
} from './txExtraInfos'

const extraInfos: Record<string, ComponentType | undefined> = {
  [IMPL_SOL]: TxExtraInfoSol,
  [IMPL_TRON]: ExtraInfoTron,
  [IMPL_COSMOS]: TxExtraInfoCosmos,
  [IMPL_TON]: TxExtraInfoTon,
  [IMPL_DNX]: TxExtraInfoDnx,
  [IMPL_XRP]: TxExtraInfoXrp,
  [IMPL_ALGO]: TxExtraInfoAlgo,
  [IMPL_LIGHTNING]: ExtraInfoLightning,
  [IMPL_LIGHTNING_TESTNET]: ExtraInfoLightning,
}

/** What only some chains have to tell of a transaction. */
export function TxConfirmExtraInfo({ networkId }: { networkId: string }) {
  const ExtraInfo = extraInfos[networkHelpers.getNetworkImpl({ networkId })]
  return ExtraInfo && <ExtraInfo />
}
