/*
 * Shows a note with a button when the list holds Polkadot's native coin with a known total of 0
 * and no native coin of the Asset Hub. A press asks the background whether that network is there:
 * if so, the selected account switches to it at once, otherwise the form for a node opens and the
 * switch waits for its `onSaved`.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAccountSelectorActions } from '@kit/states/jotai/contexts/accountSelector'
import { useTokenValue } from '@kit/states/jotai/contexts/tokenList'
import { showCustomRpcForm } from '@kit/views/Setting/customRpc/showCustomRpcForm'
import { ETranslations } from '@shared/locale/ETranslations'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { AccountToken } from '@shared/types/serverToken'
import { TokenListNote } from './TokenListNote'

const { dot, assethubPolkadot: assetHub } = presetNetworksMap

/** In 2025, everybody's coins on Polkadot moved to its Asset Hub: a 0 would look as if they were gone. */
export function MovedCoinsNote({ tokens, onLeave }: { tokens: AccountToken[]; onLeave?: () => void }) {
  const { formatMessage } = useIntl()
  const selector = useAccountSelectorActions()
  const find = (network: ServerNetwork) =>
    tokens.find(({ networkId, isNative }) => networkId === network.id && isNative)
  // The plain balance stands in for a missing total. With neither, `Number(undefined)` is NaN,
  // which differs from 0, so the note stays away; a balance of '0' with a total of '1' hides it
  // too.
  const { balanceParsed, totalBalanceParsed = balanceParsed } = useTokenValue(find(dot) ?? {}) ?? {}
  // One that isn't known is no 0.
  if (Number(totalBalanceParsed) !== 0 || find(assetHub)) return null

  const open = () => {
    // Runs just before the switch, so not yet when the form merely opens.
    onLeave?.()
    return selector.current.updateSelectedAccountNetwork({ num: 0, networkId: assetHub.id })
  }
  const leadThere = async () => {
    const isOffered = await backgroundApiProxy.serviceNetwork.containsNetwork({ networkId: assetHub.id })
    return isOffered ? open() : showCustomRpcForm({ networks: [assetHub], onSaved: open })
  }
  return (
    <TokenListNote
      text={formatMessage({ id: ETranslations.wallet_polkadot_coins_moved })}
      action={assetHub.name}
      onPress={leadThere}
    />
  )
}
