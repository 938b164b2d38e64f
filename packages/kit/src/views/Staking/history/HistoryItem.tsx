/*
 * Draws one row of the staking history: the token's icon, a label, the time or a pending caption,
 * and the amount if there is one. It keeps no state of its own; everything follows from the entry
 * and the pending flag, and a press is passed on to the caller.
 */
import { useIntl } from 'react-intl'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { NumberSizeableTextWrapper } from '@kit/components/NumberSizeableTextWrapper/NumberSizeableTextWrapper'
import { Token } from '@kit/components/Token/Token'
import { useEarnTxLabel } from '@kit/hooks/useEarnTxLabel'
import { ETranslations } from '@shared/locale/ETranslations'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import type { EarnHistoryEntry } from '@shared/types/earn'

type HistoryItemProps = {
  item: EarnHistoryEntry
  /** It isn't in a block yet. */
  isPending?: boolean
  onPress: () => void
}

/** One payment to a provider, or from it. */
export function HistoryItem({ item, isPending = false, onPress }: HistoryItemProps) {
  // `formatTime` writes the time of day without the date, which is enough under a section title
  // that names the day.
  const { formatMessage, formatTime } = useIntl()
  const labelOf = useEarnTxLabel()
  // `type` stands in only for an undefined `title`; an empty one stays empty.
  const { type, title = type, token, amount, direction, timestamp, networkId } = item
  // An entry may come without a token. The symbol is then empty, the other fields are undefined,
  // and the icon falls back to coins.
  const { symbol = '', logoURI, address, isNative } = token?.info ?? {}
  // Colour and sign both follow from the direction: an amount of 5 is passed on as '-5' in the
  // usual colour when sent, and as '5' in the success colour when received. Without a direction no
  // sign is asked for.
  const isReceived = direction === 'receive'
  return (
    <ListItem
      role="button"
      renderAvatar={
        <Token
          tokenImageUri={logoURI}
          symbol={symbol}
          tokenAddress={address}
          isNative={isNative}
          networkId={networkId}
          fallbackIcon={token ? undefined : 'CoinsOutline'}
        />
      }
      title={labelOf(title)}
      subtitle={isPending ? formatMessage({ id: ETranslations.global_pending }) : formatTime(timestamp)}
      subtitleProps={isPending ? { color: '$textCaution' } : undefined}
      onPress={onPress}
    >
      {amount && (
        <NumberSizeableTextWrapper
          hideValue
          formatter="balance"
          formatterOptions={{ tokenSymbol: cleanTokenSymbol(symbol), showPlusMinusSigns: Boolean(direction) }}
          size="$bodyLgMedium"
          textAlign="right"
          flexShrink={1}
          color={isReceived ? '$textSuccess' : '$text'}
        >
          {direction === 'send' ? `-${amount}` : amount}
        </NumberSizeableTextWrapper>
      )}
    </ListItem>
  )
}
