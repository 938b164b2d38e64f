import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Badge, XStack } from '@components/index'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { ETranslations } from '@shared/locale/ETranslations'

/** Warns of an address that is known for scams, and tells a contract from a person. */
export function AddressRisk({ address, networkId }: { address: string; networkId: string }) {
  const { formatMessage } = useIntl()
  const { result } = usePromiseResult(
    () => backgroundApiProxy.serviceAccountProfile.getAddressAccountBadge({ networkId, toAddress: address }),
    [networkId, address],
  )
  if (!result?.isScam && !result?.isContract) return null
  return (
    <XStack gap="$1.5">
      {result.isScam && (
        <Badge badgeType="critical">{formatMessage({ id: ETranslations.global_risk })}</Badge>
      )}
      {result.isContract && <Badge>{formatMessage({ id: ETranslations.global_contract })}</Badge>}
    </XStack>
  )
}
