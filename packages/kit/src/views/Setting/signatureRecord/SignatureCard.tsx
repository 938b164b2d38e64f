import type { ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { listItemPressStyle, SizableText, XStack, YStack } from '@components/index'
import { Address } from '@kit/components/Address/Address'
import { NetworkAvatarBase } from '@kit/components/NetworkAvatar/NetworkAvatarBase'
import type { ServerNetwork } from '@shared/types/serverNetwork'

export type SignatureFacts = {
  /** Who asked for the signature. */
  title: string
  createdAt: number
  address: string
  networkId: string
  network?: ServerNetwork
}

type SignatureCardProps = { record: SignatureFacts; onPress: () => unknown; children?: ReactNode }

/** One signature: who asked, when, what for, and which address signed. */
export function SignatureCard({ record, onPress, children }: SignatureCardProps) {
  const { title, createdAt, address, networkId, network } = record
  const { formatTime } = useIntl()
  return (
    <YStack
      role="button"
      mx="$5"
      mb="$3"
      p="$4"
      gap="$3"
      borderRadius="$3"
      borderWidth={1}
      borderColor="$borderSubdued"
      {...listItemPressStyle}
      onPress={onPress}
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
      <XStack alignItems="center" gap="$2">
        <NetworkAvatarBase
          networkId={networkId}
          logoURI={network?.logoURI}
          networkName={network?.name}
          isCustomNetwork={network?.isCustomNetwork}
          size="$4"
        />
        <Address address={address} networkId={networkId} isShort size="$bodySm" />
      </XStack>
    </YStack>
  )
}
