/*
 * Draws one level as an accordion entry. The closed row carries the icon, the label and a badge on
 * the member's own level; opening it reveals the wallets required and the commission rates.
 * Whether it is open is the surrounding Accordion's concern, which knows the entry by the value
 * from getLevelValue.
 */
import { useIntl } from 'react-intl'
import { Accordion, Badge, Icon, Image, SizableText, Stack, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ReferralLevel } from '@shared/types/referral'
import { listCommissionRates } from '../components/listCommissionRates'
import { RateTable } from '../components/RateTable'
import { getLevelValue } from './getLevelValue'

/**
 * isFirst and isLast mean the place on the screen, not the rank: with the highest level on top,
 * that one is first.
 */
type LevelAccordionItemProps = { level: ReferralLevel; isCurrent: boolean; isFirst: boolean; isLast: boolean }

/** What a level asks for, and what it gives. */
export function LevelAccordionItem({ level, isCurrent, isFirst, isLast }: LevelAccordionItemProps) {
  const { formatMessage } = useIntl()
  // The value must be built with getLevelValue, as LevelListSection does for its default, or the
  // member's level would not start open. The first entry has no top border because the accordion's
  // frame already draws a line there. A level with requiredWallets of 0 shows no wallet line.
  return (
    <Accordion.Item
      value={getLevelValue(level)}
      borderTopWidth={isFirst ? 0 : 1}
      borderColor="$borderSubdued"
      bg={isCurrent ? '$bgSubdued' : undefined}
    >
      <Accordion.Trigger
        px="$4"
        py="$3"
        gap="$3"
        borderTopLeftRadius={isFirst ? '$3' : 0}
        borderBottomLeftRadius={isLast ? '$3' : 0}
      >
        {({ open }) => (
          <>
            <Image
              src={level.icon}
              size="$8"
              fallback={<Icon name="StarOutline" size="$8" color="$iconSubdued" />}
            />
            <SizableText size="$bodyLgMedium" flex={1}>
              {level.label}
            </SizableText>
            {isCurrent && (
              <Badge badgeType="success">{formatMessage({ id: ETranslations.global_current })}</Badge>
            )}
            <Stack animation="quick" transform={open ? 'rotate(180deg)' : undefined} flexShrink={0}>
              <Icon name="ChevronDownSmallOutline" size="$5" color="$iconSubdued" />
            </Stack>
          </>
        )}
      </Accordion.Trigger>
      <Accordion.Content px="$4" pb="$4">
        <YStack gap="$3">
          {level.requiredWallets > 0 && (
            <SizableText size="$bodyMd" color="$textSubdued">
              {formatMessage({ id: ETranslations.referral_level_wallets }, { count: level.requiredWallets })}
            </SizableText>
          )}
          <RateTable commissionRates={listCommissionRates(level.commissionRates)} />
        </YStack>
      </Accordion.Content>
    </Accordion.Item>
  )
}
