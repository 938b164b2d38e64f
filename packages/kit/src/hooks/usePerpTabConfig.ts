import {
  EPerpUserType,
  usePerpsCommonConfigPersistAtom,
  usePerpsHoldersPersistAtom,
  usePerpsUserConfigPersistAtom,
} from '@background/states/atoms'
import { HAS_EXCHANGE_PAGE } from '@shared/constants/perps'

type PerpTabConfig = {
  /** There is no tab for perpetuals. */
  perpDisabled: boolean
  /** It shows the exchange's own page. */
  perpTabShowWeb?: true
  /** They are switched off, but this user has money there: closing and withdrawing must go on. */
  isClosingOnly?: true
}

/** What the tab for perpetuals offers. */
export function usePerpTabConfig(): PerpTabConfig {
  const [{ perpConfigCommon, isOffered = false }] = usePerpsCommonConfigPersistAtom()
  const [{ addresses: holders }] = usePerpsHoldersPersistAtom()
  const [{ perpUserConfig }] = usePerpsUserConfigPersistAtom()
  if (!isOffered) return { perpDisabled: true }
  if (perpConfigCommon.disablePerp) {
    return holders.length > 0 ? { perpDisabled: false, isClosingOnly: true } : { perpDisabled: true }
  }
  const isOnWeb = perpConfigCommon.usePerpWeb || perpUserConfig.currentUserType === EPerpUserType.PERP_WEB
  return isOnWeb ? { perpDisabled: false, perpTabShowWeb: true } : { perpDisabled: false }
}

/** Whether the user decides between the wallet's own screens and the exchange's page. */
export function useCanChoosePerpPage(): boolean {
  const [{ perpConfigCommon }] = usePerpsCommonConfigPersistAtom()
  return HAS_EXCHANGE_PAGE && !perpConfigCommon.usePerpWeb && !perpConfigCommon.disablePerp
}
