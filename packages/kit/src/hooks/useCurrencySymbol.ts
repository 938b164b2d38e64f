import { settingsPersistAtom } from '@background/states/atoms'
import { globalAtomComputedR } from '@background/states/globalAtomComputed'

const { use } = globalAtomComputedR({
  read: (get) => get(settingsPersistAtom.atom()).currencyInfo.symbol,
})

/** The sign of the currency in which values are shown. Other settings don't render its users again. */
export const useCurrencySymbol = (): string => use()[0]
