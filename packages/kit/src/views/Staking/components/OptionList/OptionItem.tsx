/*
 * Draws one position as a radio button with its token, amount and extra lines. It holds no choice
 * of its own: the chosen id and the extra fields come from OptionListContext, and a press is
 * reported through onPress, after which the list's new activeId redraws the rows as chosen or not.
 */
import { use } from 'react'
import { useIntl } from 'react-intl'
import { focusRing, Icon, SizableText, Stack, XStack, YStack } from '@components/index'
import { Currency } from '@kit/components/Currency/Currency'
import { NumberSizeableTextWrapper } from '@kit/components/NumberSizeableTextWrapper/NumberSizeableTextWrapper'
import { Token } from '@kit/components/Token/Token'
import { formatDate } from '@shared/helpers/formatDate'
import { ETranslations } from '@shared/locale/ETranslations'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import type { EarnNetworkRecord } from '@shared/types/earn'
import type { EarnToken } from '@shared/types/earnText'
import { ExtraField } from './ExtraField'
import { OptionListContext, type OptionRecord } from './OptionListContext'

export type OptionItemProps = {
  item: OptionRecord
  token: EarnToken
  network: EarnNetworkRecord
  /**
   * Called for pending options too; what stops one from going on is the disabled confirm button in
   * OptionList.
   */
  onPress: () => void
}

export function OptionItem({ item, token, network, onPress }: OptionItemProps) {
  const { formatMessage } = useIntl()
  // Outside a provider the defaults apply: activeId is '' and there are no extra lines.
  const { activeId, extraFields } = use(OptionListContext)
  // Compared by id, so the mark survives a refresh that brings new item objects; ids must be
  // unique, or several rows show as chosen.
  const isChosen = item.id === activeId
  const { symbol, logoURI, address, isNative } = token.info
  const { networkId, logoURI: networkImageUri } = network
  // Stays falsy without an endTime, and filter(Boolean) then drops it, so the line reads just the
  // pending label with no ' · ' after it. It is shown only while isPending.
  const until =
    item.endTime &&
    formatMessage(
      { id: ETranslations.earn_until_time },
      { time: formatDate(item.endTime, { hideSeconds: true }) },
    )
  // fiatValue is a string, so '0' is truthy and keeps its line, while undefined or '' gives none.
  return (
    <YStack
      role="radio"
      aria-checked={isChosen}
      mx="$5"
      p="$4"
      gap="$3"
      borderRadius="$4"
      borderWidth={1.5}
      borderColor={isChosen ? '$bgPrimary' : '$border'}
      focusVisibleStyle={focusRing}
      onPress={onPress}
    >
      <XStack alignItems="center" gap="$3">
        <Token
          tokenImageUri={logoURI}
          symbol={symbol}
          tokenAddress={address}
          isNative={isNative}
          networkId={networkId}
          networkImageUri={networkImageUri}
        />
        <YStack flex={1} minWidth={0}>
          <NumberSizeableTextWrapper
            hideValue
            size="$bodyLgMedium"
            formatter="balance"
            formatterOptions={{ tokenSymbol: cleanTokenSymbol(symbol) }}
          >
            {item.amount}
          </NumberSizeableTextWrapper>
          {item.fiatValue && (
            <Currency hideValue color="$textSubdued">
              {item.fiatValue}
            </Currency>
          )}
          {item.isPending && (
            <SizableText color="$textCaution">
              {[formatMessage({ id: ETranslations.global_pending }), until].filter(Boolean).join(' · ')}
            </SizableText>
          )}
        </YStack>
        {isChosen ? (
          <Icon name="CheckRadioSolid" size="$6" color="$iconActive" flexShrink={0} />
        ) : (
          <Stack
            width="$5"
            height="$5"
            mx="$0.5"
            borderRadius="$full"
            borderWidth={1.5}
            borderColor="$borderStrong"
          />
        )}
      </XStack>
      {extraFields.map((field) => (
        <ExtraField key={field.name} {...field} item={item} />
      ))}
    </YStack>
  )
}
