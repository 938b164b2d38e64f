import { useIntl } from 'react-intl'
import { Icon, SizableText, XStack, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { formatSecurityData } from './securityStatus'

const icons = {
  safe: { name: 'CheckRadioSolid', color: '$iconSuccess' },
  caution: { name: 'ErrorSolid', color: '$iconCaution' },
  risk: { name: 'ShieldFailureSolid', color: '$iconCritical' },
} as const

type Rows = ReturnType<typeof formatSecurityData>

export const TokenSecurityAlertDialogContentIcon = ({ riskType }: Pick<Rows[number], 'riskType'>) => (
  <Icon {...(icons[riskType] ?? icons.safe)} size="$5" />
)

export const TokenSecurityDisclaimer = () => {
  const { formatMessage } = useIntl()
  return (
    <SizableText size="$bodyMd" color="$textSubdued">
      {formatMessage({ id: ETranslations.dexmarket_security_result_desc })}
    </SizableText>
  )
}

/** Each check and what it found. */
export const TokenSecurityAlertDialogContent = ({ rows }: { rows: Rows }) => (
  <YStack gap="$4">
    {rows.map(({ key, label, value, riskType }) => (
      <XStack key={key} alignItems="center" gap="$3">
        <TokenSecurityAlertDialogContentIcon riskType={riskType} />
        <SizableText size="$bodyLg" flex={1}>
          {label}
        </SizableText>
        <SizableText size="$bodyLgMedium">{value}</SizableText>
      </XStack>
    ))}
    <TokenSecurityDisclaimer />
  </YStack>
)
