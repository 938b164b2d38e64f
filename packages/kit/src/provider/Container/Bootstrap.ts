import { useCurrencyRates } from './bootstrap/useCurrencyRates'
import { useLaunchEvents } from './bootstrap/useLaunchEvents'
import { useOpenedLinks } from './bootstrap/useOpenedLinks'

/** What the app does at its start, besides showing itself. */
export function Bootstrap() {
  useLaunchEvents()
  useCurrencyRates()
  useOpenedLinks()
  return null
}
