/*
 * Shows the account's value in a row that opens and closes the account panel, next to buttons for
 * the trade history and the settings. Whether it is open is held here and starts from defaultOpen.
 * The value comes from the account summary's atom, so it follows changes there without help from
 * the parent.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { usePerpsActiveAccountSummaryAtom } from '@background/states/atoms'
import { focusRing, Icon, IconButton, SizableText, Stack, XStack, YStack } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalPerpRoutes, EModalRoutes } from '@shared/routes'
import { PerpAccountPanel } from '../components/AccountPanel/PerpAccountPanel'
import { PerpsAccountNumberValue } from '../components/DepositWithdraw/PerpsAccountNumberValue'
import { PerpSettingsButton } from '../components/PerpSettingsButton'

/** What the trading account is worth. A press shows the rest, with the ways in and out for money. */
export function PerpAccountBar({ defaultOpen = false }: { defaultOpen?: boolean }) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const [summary] = usePerpsActiveAccountSummaryAtom()
  // defaultOpen counts at mounting only; a later change of the prop moves nothing. A parent that
  // wants it to count again has to mount the bar anew, as PerpMobileLayout does with its key.
  const [isOpen, setIsOpen] = useState(defaultOpen)
  const showHistory = () =>
    navigation.pushModal(EModalRoutes.PerpModal, { screen: EModalPerpRoutes.PerpTradersHistoryList })
  // The outer stack takes the free width, and the button inside is only as wide as its content, so
  // a press on the empty space beside it doesn't toggle the panel. The value stands in the row
  // only while the panel is closed.
  return (
    <YStack px="$5">
      <XStack alignItems="center" gap="$1">
        <XStack flex={1} minWidth={0}>
          <XStack
            role="button"
            aria-expanded={isOpen}
            alignItems="center"
            columnGap="$2"
            flexShrink={1}
            minWidth={0}
            $xs={{ flexWrap: 'wrap' }}
            minHeight={44}
            borderRadius="$2"
            focusVisibleStyle={focusRing}
            onPress={() => setIsOpen(!isOpen)}
          >
            <SizableText size="$bodyMd" color="$textSubdued" flexShrink={1} numberOfLines={1}>
              {formatMessage({ id: ETranslations.perp_account_value })}
            </SizableText>
            {!isOpen && (
              <PerpsAccountNumberValue value={summary?.accountValue ?? ''} textSize="$bodyMdMedium" />
            )}
            <Icon
              name={isOpen ? 'ChevronTopSmallOutline' : 'ChevronDownSmallOutline'}
              size="$5"
              color="$iconSubdued"
              flexShrink={0}
            />
          </XStack>
        </XStack>
        <IconButton
          icon="ClockTimeHistoryOutline"
          title={formatMessage({ id: ETranslations.perp_trades_history_title })}
          size="small"
          variant="tertiary"
          onPress={showHistory}
        />
        <PerpSettingsButton mr="$-2" />
      </XStack>
      {isOpen && (
        <Stack pb="$4">
          <PerpAccountPanel />
        </Stack>
      )}
    </YStack>
  )
}
