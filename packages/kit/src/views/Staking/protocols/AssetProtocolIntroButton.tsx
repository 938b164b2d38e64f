/*
 * Adds an info button whose dialog explains the kinds of staking in a list. The caller passes the
 * raw provider types; the dialog's content reduces them to kinds and writes a label and an
 * explanation for each.
 */
import { useIntl } from 'react-intl'
import { HeaderIconButton, SizableText, useInPageDialog, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { readStakeType, stakeTypeLabels } from '../components/ProviderTypeBadge'

/**
 * Read without a fallback, so each kind that readStakeType can return needs an entry.
 */
const explanations = {
  native: ETranslations.earn_native_staking_desc,
  liquid: ETranslations.earn_liquid_staking_desc,
  lending: ETranslations.earn_lending_desc,
} as const

/** Explains the kinds that the list has. */
function AssetProtocolContent({ providerTypes }: { providerTypes: readonly string[] }) {
  const { formatMessage } = useIntl()
  // Types are turned into kinds before the Set removes duplicates, so two raw types of the same
  // kind give one entry. The order is that of first appearance.
  return (
    <YStack gap="$4">
      {[...new Set(providerTypes.map(readStakeType))].map((type) => (
        <YStack key={type} gap="$1">
          <SizableText size="$headingSm">{formatMessage({ id: stakeTypeLabels[type] })}</SizableText>
          <SizableText size="$bodyMd" color="$textSubdued">
            {formatMessage({ id: explanations[type] })}
          </SizableText>
        </YStack>
      ))}
    </YStack>
  )
}

export function AssetProtocolIntroButton({ providerTypes }: { providerTypes: readonly string[] }) {
  const { formatMessage } = useIntl()
  const dialog = useInPageDialog()
  // Stands after the hooks, because React needs the same hooks on each render and the types may
  // arrive later.
  if (providerTypes.length === 0) return null
  const title = formatMessage({ id: ETranslations.earn_staking_methods })
  return (
    <HeaderIconButton
      icon="InfoCircleOutline"
      title={title}
      onPress={() =>
        dialog.show({
          icon: 'InfoCircleOutline',
          title,
          renderContent: <AssetProtocolContent providerTypes={providerTypes} />,
          showConfirmButton: false,
          onCancelText: formatMessage({ id: ETranslations.global_got_it }),
        })
      }
    />
  )
}
