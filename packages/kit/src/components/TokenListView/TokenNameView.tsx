import { memo } from 'react'
import { Badge, SizableText, XStack, type SizableTextProps } from '@components/index'
import { useNetwork } from '@kit/hooks/useNetwork'
import { cleanTokenName } from '@shared/tokens/cleanTokenText'
import { NamesakeContract } from '../Token/NamesakeContract'

type TokenNameViewProps = {
  name: string
  /** Its contract, which is shown where the name is that of a well-known token. */
  address?: string
  networkId?: string
  isAllNetworks?: boolean
  isAggregateToken?: boolean
  /** Puts the network's name beside the token's. */
  withNetwork?: boolean
  /** Marks a token that stands for several networks. */
  withAggregateBadge?: boolean
  /** Appends the network's name where the list spans several. */
  showNetworkName?: boolean
  textProps?: SizableTextProps
}

export const TokenNameView = memo((props: TokenNameViewProps) => {
  const { address, networkId, isAllNetworks, isAggregateToken, textProps } = props
  const name = cleanTokenName(props.name)
  const { withNetwork, withAggregateBadge, showNetworkName } = props
  const hasBadge = isAggregateToken ? withAggregateBadge : withNetwork
  const isOnOneOfMany = showNetworkName && isAllNetworks && !isAggregateToken
  const network = useNetwork({ networkId: hasBadge || isOnOneOfMany ? networkId : undefined })?.name
  return (
    <XStack
      alignItems="center"
      columnGap="$1.5"
      minWidth={0}
      maxWidth="100%"
      flexWrap={address ? 'wrap' : undefined}
    >
      <SizableText numberOfLines={1} flexShrink={1} {...textProps}>
        {isOnOneOfMany && network ? `${name} · ${network}` : name}
      </SizableText>
      {address && <NamesakeContract size="$bodySm" token={{ networkId, address, symbol: name }} />}
      {hasBadge && network && <Badge flexShrink={0}>{network}</Badge>}
    </XStack>
  )
})
TokenNameView.displayName = 'TokenNameView'
