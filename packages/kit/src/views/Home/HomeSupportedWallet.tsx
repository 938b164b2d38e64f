/*
 * Turns the device types a network supports into one line of names and puts it into a translated
 * title. If accounts can be watched there, that is named last, as one more way to use the network.
 */
import { useIntl } from 'react-intl'
import { Empty } from '@components/index'
import { EDeviceType } from '@shared/enums/deviceType'
import { ETranslations } from '@shared/locale/ETranslations'
import type { VaultSettings } from '@shared/types/vaultSettings'

/**
 * As a Record over the whole enum it stops compiling when a device type is added without an entry
 * here.
 */
const deviceNames: Record<EDeviceType, string> = {
  [EDeviceType.Tarnel]: 'Tarnel',
  [EDeviceType.Tarnel1s]: 'Tarnel 1S',
  [EDeviceType.TarnelAumer]: 'Tarnel Aumer',
  [EDeviceType.Zelk]: 'Zelk',
  [EDeviceType.Havra]: 'Havra',
  [EDeviceType.Ulvo]: 'Ulvo',
  [EDeviceType.Unknown]: '',
}

/** For a network that the wallet can't use: says which ones can. */
export function HomeSupportedWallet({
  supportedDeviceTypes = [],
  watchingAccountEnabled = false,
}: Pick<VaultSettings, 'supportedDeviceTypes' | 'watchingAccountEnabled'>) {
  const intl = useIntl()
  // The map makes a new array, so the push below doesn't change the vault settings that were
  // passed in.
  const names = supportedDeviceTypes.map((type) => deviceNames[type])
  // Two named device types and allowed watching give three names, joined by commas. Entries
  // without text are dropped before joining, so they leave no stray comma.
  if (watchingAccountEnabled) names.push(intl.formatMessage({ id: ETranslations.faq_watched_account }))
  return (
    <Empty
      flex={1}
      icon="GlobusOutline"
      title={intl.formatMessage(
        { id: ETranslations.selected_network_only_supports_device },
        { deviceType: names.filter(Boolean).join(', ') },
      )}
    />
  )
}
