/*
 * Shows the energy and bandwidth that the selected fee counts on for one transaction. The numbers
 * come from the shared fee state, so they change with it. Where the vault settings provide for it,
 * a button opens a dialog that loads what the account itself has left.
 */
import { useIntl } from 'react-intl'
import { Dialog, IconButton, XStack } from '@components/index'
import { useSendSelectedFeeInfoAtom } from '@kit/states/jotai/contexts/signatureConfirm'
import { ETranslations } from '@shared/locale/ETranslations'
import { numberFormat } from '@shared/numbers/numberFormat'
import { SignatureConfirmItem } from '../details/SignatureConfirmItem'
import { ResourceDetails } from './ResourceDetails'
import type { ExtraInfoProps } from './TxConfirmExtraInfo'

/** What a single transaction uses up of the account's resources. */
export function ExtraInfoTron({ accountId, networkId, vaultSettings }: ExtraInfoProps) {
  const { formatMessage } = useIntl()
  const [selected] = useSendSelectedFeeInfoAtom()
  // Several fee infos mean several transactions, and the numbers of the first would then pass for
  // the whole, so the row is left out.
  const [fee, ...others] = selected?.feeInfos ?? []
  const resources = fee?.feeInfo.feeTron
  if (!resources || others.length > 0) return null
  // A resource that the estimate leaves out is written as 0.
  const { requiredEnergy = 0, requiredBandwidth = 0 } = resources
  const { hasResource, resourceKey } = vaultSettings
  // Stays empty without a resource key, which also keeps the button below from appearing without a
  // name.
  const title = resourceKey && formatMessage({ id: resourceKey })
  const write = (amount: number) => numberFormat(String(amount), { formatter: 'balance' })
  // The dialog gets the ids as props and loads its own data, so nothing is fetched before the user
  // asks.
  const showAccount = () =>
    Dialog.show({
      title,
      showFooter: false,
      renderContent: <ResourceDetails accountId={accountId} networkId={networkId} />,
    })
  return (
    <SignatureConfirmItem>
      <XStack alignItems="center" gap="$1">
        <SignatureConfirmItem.Label>
          {formatMessage({ id: ETranslations.global_resources })}
        </SignatureConfirmItem.Label>
        {hasResource && title && (
          <IconButton
            icon="QuestionmarkOutline"
            title={title}
            variant="tertiary"
            size="small"
            my="$-1.5"
            onPress={showAccount}
          />
        )}
      </XStack>
      <SignatureConfirmItem.Value>
        {formatMessage(
          { id: ETranslations.global_energy_bandwidth_num },
          { num_1: write(requiredEnergy), num_2: write(requiredBandwidth) },
        )}
      </SignatureConfirmItem.Value>
      <SignatureConfirmItem.Label>
        {formatMessage({ id: ETranslations.global_energy_bandwidth_transaction_desc })}
      </SignatureConfirmItem.Label>
    </SignatureConfirmItem>
  )
}
