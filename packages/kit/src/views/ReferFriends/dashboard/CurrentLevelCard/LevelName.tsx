/*
 * Lays out one row: the level's picture if there is one, a caption with the level's label below
 * it, and a chevron at the end.
 */
import { useIntl } from 'react-intl'
import { Icon, Image, SizableText, XStack, YStack, type SizeToken } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { CurrentLevel } from './useCurrentLevelCard'

type LevelNameProps = Pick<CurrentLevel, 'levelIcon' | 'levelLabel'> & { iconSize: SizeToken }

/**
 * With minWidth 0 the text column may become narrower than its words, so a long label wraps
 * instead of pushing the chevron out.
 */
export const LevelName = ({ levelIcon, levelLabel, iconSize }: LevelNameProps) => (
  <XStack alignItems="center" gap="$3">
    {levelIcon && <Image src={levelIcon} size={iconSize} />}
    <YStack flex={1} minWidth={0}>
      <SizableText size="$bodyMd" color="$textSubdued">
        {useIntl().formatMessage({ id: ETranslations.referral_your_level })}
      </SizableText>
      <SizableText size="$headingLg">{levelLabel}</SizableText>
    </YStack>
    <Icon name="ChevronRightOutline" size="$5" color="$iconSubdued" flexShrink={0} />
  </XStack>
)
