import type { ReactNode } from 'react'
import { Icon, SizableText, XStack, type IconName } from '@components/index'
import { buildAddressMapInfoKey } from '@chains/display'
import { useAddressNames } from '@kit/hooks/useAddressNames'
import { useDisplayAddress } from '@kit/hooks/useDisplayAddress'
import { useAddressesInfoAtom } from '@kit/states/jotai/contexts/historyList'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import TxHistoryAddressInfo from '../../TxHistoryListView/TxHistoryAddressInfo'

export type TxActionDescription = {
  prefix?: string
  icon?: IconName
  children?: ReactNode
  /** In place of a text: the whole address, which may have a name. */
  originalAddress?: string
}

type TxActionCommonDescriptionProps = { networkId?: string; description?: TxActionDescription }

/** Says who is at the other end: by the server's label, else by the user's name for the address, else by the address. */
export function TxActionCommonDescription({ networkId = '', description }: TxActionCommonDescriptionProps) {
  const { prefix, icon, children, originalAddress: address = '' } = description ?? {}
  const [badges] = useAddressesInfoAtom()
  const { addressBookName, walletAccountName } = useAddressNames({ networkId, address })
  const shownAddress = useDisplayAddress({ networkId, address })
  const badge = address ? badges[buildAddressMapInfoKey({ networkId, address })] : undefined
  const name = addressBookName ?? walletAccountName
  const text = address ? accountHelpers.shortenAddress({ address: shownAddress }) : children
  if (badge?.label) return <TxHistoryAddressInfo address={address} badge={badge} />
  return (
    // An address keeps together, beneath a long word before it if need be.
    <XStack alignItems="center" columnGap="$1" minWidth={0} flexWrap={name ? undefined : 'wrap'}>
      {prefix && (
        <SizableText size="$bodyMd" color="$textSubdued" flexShrink={0}>
          {prefix}
        </SizableText>
      )}
      {icon && <Icon name={icon} size="$4" color="$iconSubdued" flexShrink={0} />}
      <SizableText
        size="$bodyMd"
        color="$textSubdued"
        flexShrink={address && !name ? 0 : 1}
        numberOfLines={name ? 1 : undefined}
      >
        {name ?? text}
      </SizableText>
    </XStack>
  )
}
