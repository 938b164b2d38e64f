import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Alert } from '@components/index'
import { LookAlikeAlert } from '@kit/components/AddressInput/LookAlikeAlert'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { ETranslations } from '@shared/locale/ETranslations'

type Address = {
  address: string
  networkId: string
  /** The sender. */
  accountId?: string
}

/**
 * Warns of an address that is known for scams, or that could be taken for one that the user knows: here, a site may have
 * chosen it.
 */
export function AddressRisk({ address, networkId, accountId }: Address) {
  const { formatMessage } = useIntl()
  const { serviceAccountProfile } = backgroundApiProxy
  const { result } = usePromiseResult(
    () => serviceAccountProfile.getAddressAccountBadge({ networkId, toAddress: address }),
    [networkId, address],
  )
  const { result: lookAlike } = usePromiseResult(
    () => serviceAccountProfile.findLookAlike({ networkId, address, accountId }),
    [networkId, address, accountId],
  )
  return (
    <>
      {result?.isScam && (
        <Alert
          type="critical"
          icon="ErrorSolid"
          title={formatMessage({ id: ETranslations.send_address_scam })}
        />
      )}
      {lookAlike && <LookAlikeAlert {...lookAlike} />}
    </>
  )
}
