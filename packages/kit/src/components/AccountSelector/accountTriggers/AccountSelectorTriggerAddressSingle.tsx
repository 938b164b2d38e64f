/*
 * A compact trigger that shows a slot's network logo beside its short address. The text is
 * computed from the active account on each render, and a timer decides between a skeleton and the
 * words for a missing address while that text is empty. The press is passed on to the caller.
 */
import { useEffect, useState } from 'react'
import { useIntl } from 'react-intl'
import { Icon, listItemPressStyle, SizableText, Skeleton, XStack } from '@components/index'
import { NetworkAvatarBase } from '@kit/components/NetworkAvatar/NetworkAvatarBase'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { ETranslations } from '@shared/locale/ETranslations'
import { getShortAddress } from './getShortAddress'

const noAddressAfterMs = 1000

/** An address may still be on its way: only after a while without one it counts as missing. */
function useIsAddressMissing(text: string): boolean {
  const [isLate, setIsLate] = useState(false)
  useEffect(() => {
    // With a text no timer is started, and the cleanup has stopped the one before. An address that
    // arrives after 400 ms thus cancels the wait of 1000 ms.
    if (text) return undefined
    const timer = setTimeout(() => setIsLate(true), noAddressAfterMs)
    return () => clearTimeout(timer)
  }, [text])
  return !text && isLate
}

/** Network and address of a slot. What a press does is the caller's matter. */
export function AccountSelectorTriggerAddressSingle({
  num,
  onPress,
}: {
  num: number
  onPress?: () => unknown
}) {
  const intl = useIntl()
  const { account, network } = useActiveAccount({ num }).activeAccount
  // A valid account may have no address of its own. Its name is shown then, as the short address
  // would be empty and would end up reading as missing.
  const needsNoAddress = account && !account.address && account.addressDetail.isValid
  const text = (needsNoAddress ? account.name : getShortAddress(account)) ?? ''
  const isMissing = useIsAddressMissing(text)
  // Stands for the undecided time: no text yet, and the wait isn't over.
  if (!text && !isMissing) return <Skeleton width={153} height="$5" />
  return (
    <XStack
      role="button"
      alignItems="center"
      gap="$2"
      hitSlop={12}
      borderRadius="$2"
      {...listItemPressStyle}
      onPress={() => onPress?.()}
    >
      <NetworkAvatarBase
        networkId={network?.id}
        logoURI={network?.logoURI}
        isCustomNetwork={network?.isCustomNetwork}
        networkName={network?.name}
        isAllNetworks={network?.isAllNetworks}
        size="$4"
      />
      <SizableText size="$bodyMd" numberOfLines={1} userSelect="none">
        {text || intl.formatMessage({ id: ETranslations.wallet_no_address })}
      </SizableText>
      <Icon name="ChevronDownSmallOutline" size="$4" color="$iconSubdued" />
    </XStack>
  )
}
