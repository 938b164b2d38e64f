/*
 * Turns the table of settings into the list for this user and device. Atoms and hooks answer some
 * needs at once, while findNeeds asks the services for the rest; when all are known, rows are
 * filtered and titles translated. The developer section is added last, in developer mode.
 */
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

/**
 * Testnet counts as well as mainnet, so one network of either kind is enough.
 */
async function findBitcoin(): Promise<boolean> {
  const impls = [IMPL_BTC, IMPL_TBTC]
  const { networks } = await backgroundApiProxy.serviceNetwork.getNetworksByImpls({ impls })
  return networks.length > 0
}

/**
 * A failed question counts as no. Without this, one rejection would reject the whole Promise.all,
 * and the settings would have no answers to build on.
 */
const orNot = (question: Promise<boolean>) => question.catch(() => false)

/** What only the services know. */
const findNeeds = async () => {
  // Asked side by side, so the wait is that of the slowest question and not of all three together.
  const [bitcoin, addressTypes, previousVersion] = await Promise.all([
    orNot(findBitcoin()),
    orNot(findNetworksWithAddressTypes().then(({ length }) => length > 0)),
    orNot(backgroundApiProxy.serviceV4Migration.checkIfV4DbExist()),
  ])
  return { bitcoin, addressTypes, previousVersion }
}

/** All that can be set on this phone, by area. Empty until it is whole: rows that come late would push others away. */
export function useSettingsConfig(): readonly SettingsSectionConfig[] {
  const { formatMessage } = useIntl()
  const [{ isPasswordSet }] = usePasswordPersistAtom()
  const [{ isSupport }] = usePasswordBiologyAuthInfoAtom()
  const { result: found } = usePromiseResult(findNeeds, [])
  const hasNfc = useHasNfc()
  const [{ enabled: isDeveloper }] = useDevSettingsPersistAtom()
  const [{ supportCloudBackup }] = useCloudBackupStatusAtom()
  const { perpDisabled, perpTabShowWeb } = usePerpTabConfig()
  const canChoosePerpPage = useCanChoosePerpPage()
  // With perps enabled, a web tab and no choice of page this is false; with a native tab it is
  // true whatever the choice.
  const hasPerps = !perpDisabled && (!perpTabShowWeb || canChoosePerpPage)

  return useMemo(() => {
    if (!found) return []
    // Typed by SettingsNeed, so a need without an answer is a compile error and not a row that
    // silently vanishes.
    const has: Record<SettingsNeed, boolean> = {
      ...found,
      password: isPasswordSet,
      biometrics: isPasswordSet && isSupport,
      nfc: hasNfc,
      perps: hasPerps,
      cloudDrive: supportCloudBackup,
    }
    // Builds new objects and leaves the shared table as it is, so a change of language can
    // translate from the keys again.
    const sections = settingsSections.map(({ rows, ...section }) => ({
      ...section,
      title: formatMessage({ id: section.title }),
      rows: rows
        .filter(({ needs }) => !needs || has[needs])
        .map((row) => ({ ...row, title: formatMessage({ id: row.title }) })),
    }))
    return isDeveloper ? [...sections, developerSection] : sections
  }, [found, formatMessage, isDeveloper, isPasswordSet, isSupport, hasNfc, hasPerps, supportCloudBackup])
}
