import { useMemo } from 'react'
import { useCurrencyPersistAtom, useSettingsPersistAtom } from '@background/states/atoms'

/** What the user doesn't want to see in histories. */
export function useHistoryFilter() {
  const [{ isFilterScamHistoryEnabled, isFilterLowValueHistoryEnabled, currencyInfo }] =
    useSettingsPersistAtom()
  const [{ currencyMap }] = useCurrencyPersistAtom()
  return useMemo(
    () => ({
      filterScam: isFilterScamHistoryEnabled,
      filterLowValue: isFilterLowValueHistoryEnabled,
      sourceCurrency: currencyInfo.id,
      currencyMap,
    }),
    [isFilterScamHistoryEnabled, isFilterLowValueHistoryEnabled, currencyInfo.id, currencyMap],
  )
}

export type HistoryFilter = ReturnType<typeof useHistoryFilter>
