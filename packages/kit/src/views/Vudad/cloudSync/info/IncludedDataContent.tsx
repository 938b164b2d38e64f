/*
 * Shows two lists of rows: the kinds of data that cloud sync carries and, under a heading, what
 * stays on this device. The rows are fixed texts that don't ask the sync service anything, so a
 * change in what is synced has to be repeated here by hand.
 */
import { useIntl } from 'react-intl'
import { Stack, type IconName } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { Section } from '@kit/components/Section/Section'
import { ETranslations } from '@shared/locale/ETranslations'

/**
 * The order here is the order on screen. The translation id also serves as the React key, so none
 * may appear twice.
 */
const synced: readonly [IconName, ETranslations][] = [
  ['WalletOutline', ETranslations.vudad_synced_names],
  ['Notebook1Outline', ETranslations.address_book_title],
  ['CompassOutline', ETranslations.explore_bookmarks],
  ['StarOutline', ETranslations.vudad_synced_favorites],
  ['CoinsOutline', ETranslations.settings_cache_custom_tokens],
  ['GlobusOutline', ETranslations.settings_custom_networks],
  ['BezierNodesOutline', ETranslations.settings_custom_rpc],
]

export function IncludedDataContent() {
  const { formatMessage } = useIntl()
  return (
    <>
      <Stack pt="$3">
        {synced.map(([icon, id]) => (
          <ListItem key={id} icon={icon} title={formatMessage({ id })} />
        ))}
      </Stack>
      <Section title={formatMessage({ id: ETranslations.vudad_stays_here })} titleProps={{ px: '$5' }}>
        <ListItem
          icon="KeyOutline"
          title={formatMessage({ id: ETranslations.vudad_stays_here_keys })}
          subtitle={formatMessage({ id: ETranslations.vudad_stays_here_keys_desc })}
        />
        <ListItem
          icon="SettingsOutline"
          title={formatMessage({ id: ETranslations.vudad_stays_here_settings })}
        />
      </Section>
    </>
  )
}
