import type { PerpDepositOrder } from '@shared/types/perpDepositOrder'
import { EAtomNames } from '../EAtomNames'
import { globalAtom } from '../globalAtom'

export enum EPerpUserType {
  PERP_NATIVE = 'perpNative',
  /** Trades on the exchange's own page. */
  PERP_WEB = 'perpWeb',
}

/** What the server allows. */
export type PerpsCommonConfig = {
  disablePerp?: boolean
  usePerpWeb?: boolean
  disablePerpActionPerp?: boolean
  ipDisablePerp?: boolean
  perpBannerConfig?: Record<string, unknown>
}

export const { target: perpsCommonConfigPersistAtom, use: usePerpsCommonConfigPersistAtom } = globalAtom<{
  perpConfigCommon: PerpsCommonConfig
}>({
  name: EAtomNames.perpsCommonConfigPersistAtom,
  initialValue: { perpConfigCommon: {} },
  persist: true,
})

export const { target: perpsUserConfigPersistAtom, use: usePerpsUserConfigPersistAtom } = globalAtom({
  name: EAtomNames.perpsUserConfigPersistAtom,
  initialValue: { perpUserConfig: { currentUserType: EPerpUserType.PERP_NATIVE } },
  persist: true,
})

/** Deposits to the exchange that haven't arrived yet. */
export const { target: perpsDepositOrderAtom, use: usePerpsDepositOrderAtom } = globalAtom<{
  orders: PerpDepositOrder[]
}>({ name: EAtomNames.perpsDepositOrderAtom, initialValue: { orders: [] } })
