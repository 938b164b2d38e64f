import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Badge, type StackProps } from '@components/index'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { ETranslations } from '@shared/locale/ETranslations'

/** Tells a contract from a person. It comes late: give it a place where it moves nothing. */
export function ContractMark({
  address,
  networkId,
  ...props
}: StackProps & { address: string; networkId: string }) {
  const { formatMessage } = useIntl()
  const { result } = usePromiseResult(
    () => backgroundApiProxy.serviceAccountProfile.getAddressAccountBadge({ networkId, toAddress: address }),
    [networkId, address],
  )
  if (!result?.isContract) return null
  return <Badge {...props}>{formatMessage({ id: ETranslations.global_contract })}</Badge>
}
