import { useMemo } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import {
  useCloudBackupStatusAtom,
  useDevSettingsPersistAtom,
  usePasswordBiologyAuthInfoAtom,
  usePasswordPersistAtom,
} from '@background/states/atoms'
import { useHasNfc } from '@kit/hooks/lyskaCard/useHasNfc'
import { useCanChoosePerpPage, usePerpTabConfig } from '@kit/hooks/usePerpTabConfig'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { IMPL_BTC, IMPL_TBTC } from '@shared/networks/chainImpls'
import { findNetworksWithAddressTypes } from '../addressTypes/findNetworksWithAddressTypes'
import { developerSection } from './developerSection'
import { settingsSections, type SettingsNeed } from './settingsSections'
import type { SettingsSectionConfig } from './SettingsSectionConfig'

async function findBitcoin(): Promise<boolean> {
  const impls = [IMPL_BTC, IMPL_TBTC]
  const { networks } = await backgroundApiProxy.serviceNetwork.getNetworksByImpls({ impls })
  return networks.length > 0
}

/** All that can be set on this phone, by area. */
export function useSettingsConfig(): readonly SettingsSectionConfig[] {
  const { formatMessage } = useIntl()
  const [{ isPasswordSet }] = usePasswordPersistAtom()
  const [{ isSupport }] = usePasswordBiologyAuthInfoAtom()
  const { result: hasBitcoin = false } = usePromiseResult(findBitcoin, [])
  const { result: hasAddressTypes = false } = usePromiseResult(
    async () => (await findNetworksWithAddressTypes()).length > 0,
    [],
  )
  const { result: hasOldData = false } = usePromiseResult(
    () => backgroundApiProxy.serviceV4Migration.checkIfV4DbExist(),
    [],
  )
  const hasNfc = useHasNfc()
  const [{ enabled: isDeveloper }] = useDevSettingsPersistAtom()
  const [{ supportCloudBackup }] = useCloudBackupStatusAtom()
  const { perpDisabled, perpTabShowWeb } = usePerpTabConfig()
  const canChoosePerpPage = useCanChoosePerpPage()
  const hasPerps = !perpDisabled && (!perpTabShowWeb || canChoosePerpPage)

  return useMemo(() => {
    const has: Record<SettingsNeed, boolean> = {
      password: isPasswordSet,
      biometrics: isPasswordSet && isSupport,
      bitcoin: hasBitcoin,
      addressTypes: hasAddressTypes,
      nfc: hasNfc,
      perps: hasPerps,
      cloudDrive: supportCloudBackup,
      previousVersion: hasOldData,
    }
    const sections = settingsSections.map(({ rows, ...section }) => ({
      ...section,
      title: formatMessage({ id: section.title }),
      rows: rows
        .filter(({ needs }) => !needs || has[needs])
        .map((row) => ({ ...row, title: formatMessage({ id: row.title }) })),
    }))
    return isDeveloper ? [...sections, developerSection] : sections
  }, [
    formatMessage,
    isDeveloper,
    isPasswordSet,
    isSupport,
    hasBitcoin,
    hasAddressTypes,
    hasNfc,
    hasPerps,
    supportCloudBackup,
    hasOldData,
  ])
}
