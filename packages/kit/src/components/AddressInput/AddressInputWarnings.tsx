import { useIntl } from 'react-intl'
import type { AddressQueryResult } from '@background/services/account/profile/AddressQueryResult'
import { Alert } from '@components/index'
import { HyperlinkText } from '@kit/components/HyperlinkText/HyperlinkText'
import { InSight } from '@kit/components/InSight/InSight'
import { useIsEnableTransferAllowList } from '@kit/hooks/addressBook/useIsEnableTransferAllowList'
import { EAddressInteractionStatus } from '@shared/enums/addressActions'
import { ETranslations } from '@shared/locale/ETranslations'
import { LookAlikeAlert } from './LookAlikeAlert'
import { useEditRecipient } from './useEditRecipient'

type AddressInputWarningsProps = { queryResult?: AddressQueryResult; networkId: string }

/** What speaks against a recipient that could be used, or for saving one that was. */
export function AddressInputWarnings({ queryResult = {}, networkId }: AddressInputWarningsProps) {
  const { formatMessage } = useIntl()
  const isAllowListOn = useIsEnableTransferAllowList()
  const editRecipient = useEditRecipient()
  const { input, resolveAddress, isScam, lookAlike } = queryResult
  const { addressBookId, walletAccountId, addressInteractionStatus } = queryResult
  const scamTitle = formatMessage({ id: ETranslations.send_address_scam })
  const warning = isScam ? (
    <Alert type="critical" icon="ErrorSolid" title={scamTitle} />
  ) : (
    lookAlike && <LookAlikeAlert {...lookAlike} />
  )
  if (warning) return <InSight key={input}>{warning}</InSight>
  const isWorthSaving =
    !isAllowListOn &&
    !addressBookId &&
    !walletAccountId &&
    addressInteractionStatus === EAddressInteractionStatus.INTERACTED
  if (!input || !isWorthSaving) return null
  const address = resolveAddress ?? input
  return (
    <HyperlinkText
      size="$bodyMd"
      color="$textSubdued"
      translationId={ETranslations.send_transferred_address_add}
      onAction={() => editRecipient({ address, networkId, isAllowListed: false })}
    />
  )
}
