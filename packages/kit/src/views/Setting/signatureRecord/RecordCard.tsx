/*
 * Draws the card shared by signatures and connected sites: a title and time on top, the caller's
 * content in the middle, and a line for each account below. The card loads nothing and takes its
 * network details from the accounts.
 */
import type { ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { listItemPressStyle, SizableText, XStack, YStack } from '@components/index'
import { Address } from '@kit/components/Address/Address'
import { NetworkAvatarBase } from '@kit/components/NetworkAvatar/NetworkAvatarBase'
import type { ServerNetwork } from '@shared/types/serverNetwork'

/**
 * The network may be missing; the avatar then gets the id alone, while the address is still shown.
 */
export type RecordAccount = { address: string; networkId: string; network?: ServerNetwork }

type RecordCardProps = {
  title: string
  /**
   * Shown with formatTime, which by default gives hours and minutes but no day.
   */
  createdAt: number
  /**
   * Each pair of network and address must occur once, as the two form the key. The same address on
   * two networks is fine: the keys differ by network.
   */
  accounts: RecordAccount[]
  /**
   * Without it the card gets neither the button role nor the press style, and so does not pass for
   * something to press.
   */
  onPress?: () => unknown
  children?: ReactNode
}

/** One entry of the record: what it is, when it was, and with which of the user's addresses. */
export function RecordCard({ title, createdAt, accounts, onPress, children }: RecordCardProps) {
  const { formatTime } = useIntl()
  return (
    <YStack
      mx="$5"
      mb="$3"
      p="$4"
      gap="$3"
      borderRadius="$3"
      borderWidth={1}
      borderColor="$borderSubdued"
      {...(onPress && { role: 'button', onPress, ...listItemPressStyle })}
    >
      <XStack justifyContent="space-between" gap="$3">
        <SizableText size="$bodySm" color="$textSubdued" flexShrink={1}>
          {title}
        </SizableText>
        <SizableText size="$bodySm" color="$textSubdued" fontVariant="tabular-nums" flexShrink={0}>
          {formatTime(createdAt)}
        </SizableText>
      </XStack>
      {children}
      {accounts.map(({ address, networkId, network }) => (
        <XStack key={`${networkId} ${address}`} alignItems="center" gap="$2">
          <NetworkAvatarBase
            networkId={networkId}
            logoURI={network?.logoURI}
            networkName={network?.name}
            isCustomNetwork={network?.isCustomNetwork}
            size="$4"
          />
          <Address address={address} networkId={networkId} isShort size="$bodySm" />
        </XStack>
      ))}
    </YStack>
  )
}
