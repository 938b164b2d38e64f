/*
 * Maps a provider's type string to one of three stake types and draws it as a coloured label.
 * `readStakeType` narrows the string first, so the tables of labels and colours need only those
 * three entries.
 */
import { useIntl } from 'react-intl'
import { SizableText, XStack, type ColorToken } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

type StakeType = 'native' | 'lending' | 'liquid'

/** Anything but the two that have a name of their own is liquid staking. */
export const readStakeType = (type: string): StakeType =>
  type === 'native' || type === 'lending' ? type : 'liquid'

export const stakeTypeLabels = {
  native: ETranslations.earn_native_staking,
  lending: ETranslations.earn_lending,
  liquid: ETranslations.earn_liquid_staking,
}

/**
 * Typed as a `Record` over `StakeType`, so adding a stake type without its colours fails to
 * compile.
 */
const looks: Record<StakeType, { bg: ColorToken; color: ColorToken }> = {
  native: { bg: '$bgStrong', color: '$textSubdued' },
  lending: { bg: '$bgInfo', color: '$textInfo' },
  liquid: { bg: '$bgSuccess', color: '$textSuccess' },
}

/** How a provider makes money of a deposit. */
export function ProviderTypeBadge({ type = '' }: { type?: string }) {
  const { formatMessage } = useIntl()
  // Has to come before `readStakeType`, which would turn a missing type into `liquid` and show a
  // badge for it.
  if (!type) return null
  const stakeType = readStakeType(type)
  const { bg, color } = looks[stakeType]
  return (
    <XStack px="$1.5" borderRadius="$1" bg={bg} maxWidth="100%">
      <SizableText size="$bodySmMedium" color={color} numberOfLines={1} userSelect="none">
        {formatMessage({ id: stakeTypeLabels[stakeType] })}
      </SizableText>
    </XStack>
  )
}
