import {
  EPerpUserType,
  usePerpsCommonConfigPersistAtom,
  usePerpsUserConfigPersistAtom,
} from '@background/states/atoms'

/** Whether the tab for perpetuals is offered, and whether it shows the exchange's own page. */
export function usePerpTabConfig(): { perpDisabled: boolean; perpTabShowWeb?: true } {
  const [{ perpConfigCommon }] = usePerpsCommonConfigPersistAtom()
  const [{ perpUserConfig }] = usePerpsUserConfigPersistAtom()
  if (perpConfigCommon.disablePerp) return { perpDisabled: true }
  const isOnWeb = perpConfigCommon.usePerpWeb || perpUserConfig.currentUserType === EPerpUserType.PERP_WEB
  return isOnWeb ? { perpDisabled: false, perpTabShowWeb: true } : { perpDisabled: false }
}
