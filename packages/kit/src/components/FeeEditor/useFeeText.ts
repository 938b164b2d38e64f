import { useFeeAmounts } from './useFeeAmounts'

/** The same in one line. */
export function useFeeText() {
  const writeAmounts = useFeeAmounts()
  return (fees: Parameters<typeof writeAmounts>[0]): string => {
    const { coins, value } = writeAmounts(fees)
    return value ? `${coins} (${value})` : coins
  }
}
