/*
 * Lets the user tick kinds of cached data and clears them together. The ticks gather in one object
 * that has the very shape the settings service takes, so it is passed on as it is. The site data
 * row depends on what the platform supports. After a successful clearing the page confirms it and
 * closes itself.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Checkbox, Page, SizableText, Toast, YStack } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { platform } from '@platform/index'
import { ETranslations } from '@shared/locale/ETranslations'

/**
 * Taken from the service's own parameter, so a kind that the service doesn't accept fails to
 * compile here.
 */
type CacheKinds = Parameters<typeof backgroundApiProxy.serviceSetting.clearCacheOnApp>[0]
type Kind = { kind: keyof CacheKinds; title: ETranslations; description: ETranslations }

/**
 * The rows appear in this order. The compiler rejects an unknown kind but doesn't notice a missing
 * one, so a kind newly added to the service needs an entry here to be offered.
 */
const kinds: readonly Kind[] = [
  {
    kind: 'tokenAndNFT',
    title: ETranslations.settings_cache_tokens,
    description: ETranslations.settings_cache_tokens_desc,
  },
  {
    kind: 'serverNetworks',
    title: ETranslations.settings_cache_networks,
    description: ETranslations.settings_cache_networks_desc,
  },
  {
    kind: 'transactionHistory',
    title: ETranslations.settings_cache_history,
    description: ETranslations.settings_cache_history_desc,
  },
  {
    kind: 'swapHistory',
    title: ETranslations.settings_cache_swaps,
    description: ETranslations.settings_cache_swaps_desc,
  },
  {
    kind: 'customToken',
    title: ETranslations.settings_cache_custom_tokens,
    description: ETranslations.settings_cache_custom_tokens_desc,
  },
  {
    kind: 'browserHistory',
    title: ETranslations.settings_cache_browser,
    description: ETranslations.settings_cache_browser_desc,
  },
  {
    kind: 'browserCache',
    title: ETranslations.settings_cache_site_data,
    description: ETranslations.settings_cache_site_data_desc,
  },
  {
    kind: 'connectSites',
    title: ETranslations.settings_cache_sites,
    description: ETranslations.settings_cache_sites_desc,
  },
  {
    kind: 'signatureRecord',
    title: ETranslations.settings_cache_signatures,
    description: ETranslations.settings_cache_signatures_desc,
  },
]

export default function SettingClearAppCache() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  // Nothing is ticked at first. A kind that was never touched has no key, and one that was ticked
  // and unticked again stays as false.
  const [chosen, setChosen] = useState<CacheKinds>({})
  // Counts as unsupported until the platform has answered, so the row for site data may appear a
  // moment after the others but is not offered too early.
  const { result: canClearSiteData = false } = usePromiseResult(() => platform.siteData.isSupported(), [])
  const offered = kinds.filter(({ kind }) => kind !== 'browserCache' || canClearSiteData)

  const clear = () =>
    tryWithToast(async () => {
      // The order matters: if clearing fails, neither the success message nor the closing is
      // reached, and the page stays open with its ticks.
      await backgroundApiProxy.serviceSetting.clearCacheOnApp(chosen)
      Toast.success({ title: formatMessage({ id: ETranslations.global_success }) })
      navigation.pop()
    })
  // The button looks for a true among the values instead of counting keys: both {} and {
  // swapHistory: false } leave it disabled, while { swapHistory: true } enables it.
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.settings_clear_cache })} />
      <Page.Body px="$5" pb="$5">
        <SizableText size="$bodyMd" color="$textSubdued" pb="$3">
          {formatMessage({ id: ETranslations.settings_clear_cache_desc })}
        </SizableText>
        <YStack gap="$2">
          {offered.map(({ kind, title, description }) => (
            <Checkbox
              key={kind}
              value={chosen[kind]}
              onChange={(isChosen) => setChosen({ ...chosen, [kind]: isChosen })}
              label={formatMessage({ id: title })}
              description={formatMessage({ id: description })}
            />
          ))}
        </YStack>
      </Page.Body>
      <Page.Footer
        onConfirmText={formatMessage({ id: ETranslations.global_clear })}
        confirmButtonProps={{
          variant: 'destructive',
          disabled: !Object.values(chosen).includes(true),
        }}
        onConfirm={clear}
      />
    </Page>
  )
}
