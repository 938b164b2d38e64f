/*
 * Joins the networks that haven't answered with the worth recorded so far, so that the notice can
 * tell old amounts from unknown ones.
 */
import { OldAmountsNotice } from '@kit/components/TokenListView/OldAmountsNotice'
import { useAccountWorthAtom } from '@kit/states/jotai/contexts/accountOverview'
import { useSilentNetworksAtom } from '@kit/states/jotai/contexts/tokenList'

/** Beside the tokens of the networks that have answered. */
export function SilentNetworksNotice({ onRetry }: { onRetry: () => Promise<void> }) {
  const [silentNetworks] = useSilentNetworksAtom()
  const [{ worth }] = useAccountWorthAtom()
  // A key such as `first_evm--1` makes `evm--1` known, whichever account it belongs to and even if
  // the amount is '0'.
  const accountKeys = Object.keys(worth)
  return (
    <OldAmountsNotice
      networkIds={silentNetworks}
      checkIsKnown={(networkId) => accountKeys.some((key) => key.endsWith(`_${networkId}`))}
      onRetry={onRetry}
      mx="$5"
      my="$2"
    />
  )
}
