/*
 * Lets the user choose the currency that amounts are shown in. The list is drawn from the
 * persisted currency map, while a fetch runs on opening and again on reconnecting. A spinner or a
 * retry view appears only when the map has no entries.
 */
import { useMemo } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useCurrencyPersistAtom, useSettingsPersistAtom } from '@background/states/atoms'
import { Page, Spinner } from '@components/index'
import { ListItemSelect } from '@kit/components/AutoLock/ListItemSelect'
import { EmptyLoadFailure } from '@kit/components/Empty'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { ETranslations } from '@shared/locale/ETranslations'

export default function SettingCurrencyModal() {
  const { formatMessage, formatDisplayName } = useIntl()
  const [{ currencyInfo }, setSettings] = useSettingsPersistAtom()
  // The last known ones are there at once, and offline.
  const [{ currencyMap }] = useCurrencyPersistAtom()
  // The fetched value itself is not used here; the list follows the persisted map. A failure
  // becomes undefined, and a loading state not yet known counts as loading, so the failure view
  // doesn't flash at the start.
  const { isLoading = true, run } = usePromiseResult(
    () => backgroundApiProxy.serviceSetting.fetchCurrencyMap().catch(() => undefined),
    [],
    { watchLoading: true, revalidateOnReconnect: true },
  )
  // In English, an entry with id usd and unit $ becomes "USD ($)" with the subtitle "US Dollar".
  const options = useMemo(
    () =>
      Object.values(currencyMap).map(({ id, unit }) => ({
        value: id,
        title: `${id.toUpperCase()} (${unit})`,
        subtitle: formatDisplayName(id, { type: 'currency' }),
      })),
    [currencyMap, formatDisplayName],
  )
  // The symbol is stored beside the id. The lookup goes by the map's key, so each entry must be
  // keyed by its own id.
  const choose = (id: string) =>
    setSettings((settings) => ({ ...settings, currencyInfo: { id, symbol: currencyMap[id].unit } }))

  const renderMissing = () =>
    isLoading ? (
      <Spinner size="large" m="auto" />
    ) : (
      <EmptyLoadFailure
        flex={1}
        title={formatMessage({ id: ETranslations.settings_currency_failed })}
        onRetry={run}
      />
    )
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.settings_currency })} />
      <Page.Body pb="$5">
        {options.length > 0 ? (
          <ListItemSelect value={currencyInfo.id} options={options} onChange={choose} />
        ) : (
          renderMissing()
        )}
      </Page.Body>
    </Page>
  )
}
