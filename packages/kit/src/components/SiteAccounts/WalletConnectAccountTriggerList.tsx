/*
 * Shows an account slot for each entry of a session, all inside one discover scene that belongs to
 * the site's address. The provider gets the slot numbers and the networks allowed in each, and the
 * slots below it read their state from there by number. Every slot reports upwards in two ways:
 * which account it holds, and whether that account can be relied on yet.
 */
import { useEffect, useEffectEvent } from 'react'
import { useIntl } from 'react-intl'
import { SizableText, YStack } from '@components/index'
import { AccountSelectorCreateAddressButton } from '@kit/components/AccountSelector'
import { AccountSelectorProviderMirror, useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { ETranslations } from '@shared/locale/ETranslations'
import { DAppAccountListItem } from './DAppAccountListItem'
import type { HandleAccountChanged } from './slotAccount'
import { useIsSlotSettled } from './useIsSlotSettled'

export type SessionAccountInfo = {
  accountSelectorNum: number
  /** Those that the session may use. The first one is where the slot starts. */
  networkIds: string[]
}

/**
 * Makes a key and value pair for Object.fromEntries. Slot 1 with ['', 'a', 'b'] becomes [1, {
 * networkIds: ['a', 'b'], defaultNetworkId: 'a' }]. If nothing but empty ids came in, the default
 * is undefined.
 */
function describeNetworks({ accountSelectorNum, networkIds }: SessionAccountInfo) {
  const allowed = networkIds.filter(Boolean)
  return [accountSelectorNum, { networkIds: allowed, defaultNetworkId: allowed[0] }] as const
}

type SlotHandlers = {
  handleAccountChanged?: HandleAccountChanged
  /** False while what was reported may not be what the slot shows. */
  handleSettledChanged?: (isSettled: boolean, num: number) => void
}

/**
 * The button for creating an address waits until the slot has settled, because before that a
 * missing account may only mean that it is still loading.
 */
function SessionSlot({ num, handleAccountChanged, handleSettledChanged }: SlotHandlers & { num: number }) {
  const isSettled = useIsSlotSettled({ num })
  const { account } = useActiveAccount({ num }).activeAccount
  // An effect event, so a parent that passes a new function on each render doesn't cause another
  // report.
  const tell = useEffectEvent(() => handleSettledChanged?.(isSettled, num))
  useEffect(() => tell(), [isSettled])
  return (
    <>
      <DAppAccountListItem num={num} initFromHome handleAccountChanged={handleAccountChanged} />
      {isSettled && !account && <AccountSelectorCreateAddressButton num={num} />}
    </>
  )
}

/** One account for each of the chain families that a session asks for. */
export function WalletConnectAccountTriggerList({
  sceneUrl,
  sessionAccountsInfo,
  ...handlers
}: SlotHandlers & {
  sceneUrl: string
  sessionAccountsInfo?: SessionAccountInfo[]
}) {
  const { formatMessage } = useIntl()
  // Without session accounts only the heading is shown, and no provider is mounted.
  const slots = sessionAccountsInfo ?? []
  return (
    <YStack gap="$2">
      <SizableText size="$headingMd">{formatMessage({ id: ETranslations.global_accounts })}</SizableText>
      {slots.length > 0 && (
        <AccountSelectorProviderMirror
          config={{ sceneName: EAccountSelectorSceneName.discover, sceneUrl }}
          enabledNum={slots.map(({ accountSelectorNum }) => accountSelectorNum)}
          availableNetworksMap={Object.fromEntries(slots.map(describeNetworks))}
        >
          {slots.map(({ accountSelectorNum }) => (
            <SessionSlot key={accountSelectorNum} num={accountSelectorNum} {...handlers} />
          ))}
        </AccountSelectorProviderMirror>
      )}
    </YStack>
  )
}
