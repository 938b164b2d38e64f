/*
 * One entry of the accordion in AccountRecords. Closed, it shows a shortened address and the sum;
 * opened, it adds the full address with a copy button, and the rewards. Whether it is open is kept
 * by the surrounding Accordion, so it can't be used without one.
 */
import type { ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { Accordion, Icon, IconButton, Stack, useClipboard, XStack, YStack } from '@components/index'
import { Address } from '@kit/components/Address/Address'
import { Currency } from '@kit/components/Currency/Currency'
import { ETranslations } from '@shared/locale/ETranslations'

type ReferFriendsAccordionItemProps = {
  /**
   * Tells the accordion which entry this is, so it must differ from its neighbours'.
   */
  value: string
  accountAddress: string
  fiatValue: string
  /** The rewards behind the sum. */
  children: ReactNode
}

/** A friend's account, and what it has brought. */
export function ReferFriendsAccordionItem({
  value,
  accountAddress,
  fiatValue,
  children,
}: ReferFriendsAccordionItemProps) {
  const { formatMessage } = useIntl()
  // Copies accountAddress itself, not the shortened text of the trigger.
  const { copyText } = useClipboard()
  // The trigger's content is a function of open, which turns the arrow half round. The copy button
  // sits in the content rather than in the trigger, so pressing it doesn't close the entry.
  return (
    <Accordion.Item value={value}>
      <Accordion.Trigger px="$3" mx="$2" py="$2" gap="$2" minHeight="$12">
        {({ open }) => (
          <>
            <Address address={accountAddress} isShort size="$bodyLgMedium" color="$text" flex={1} />
            <Currency size="$bodyLgMedium" fontVariant="tabular-nums">
              {fiatValue}
            </Currency>
            <Stack animation="quick" transform={open ? 'rotate(180deg)' : undefined} flexShrink={0}>
              <Icon name="ChevronDownSmallOutline" size="$5" color="$iconSubdued" />
            </Stack>
          </>
        )}
      </Accordion.Trigger>
      <Accordion.Content px="$5" pb="$3">
        <YStack gap="$3">
          <XStack alignItems="center" gap="$3">
            <Address address={accountAddress} color="$textSubdued" />
            <IconButton
              icon="Copy3Outline"
              title={formatMessage({ id: ETranslations.global_copy })}
              variant="tertiary"
              size="small"
              onPress={() => copyText(accountAddress)}
            />
          </XStack>
          {children}
        </YStack>
      </Accordion.Content>
    </Accordion.Item>
  )
}
