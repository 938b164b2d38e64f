/*
 * Renders the page that speeds up or cancels a pending transaction. One call of useReplacement
 * holds the whole state: its result feeds the warning, the fees in the body and the button in the
 * footer. An edited fee goes back into that hook, which works out the totals and the shortfall
 * anew, and these decide whether the button can be pressed. Closing the page is reported to the
 * hook, since a transaction may still be on its way then.
 */
import { useIntl } from 'react-intl'
import { Alert, Button, Dialog, Icon, Page, SizableText, Spinner, YStack } from '@components/index'
import { EmptyLoadFailure } from '@kit/components/Empty'
import { FeeEditor } from '@kit/components/FeeEditor/FeeEditor'
import { ReadFooter } from '@kit/components/ReadFooter/ReadFooter'
import { TxActionsListView } from '@kit/components/TxActionListView/TxActionsListView'
import { useNetwork } from '@kit/hooks/useNetwork'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EReplaceTxType } from '@shared/enums/decodedTx'
import { ETxActionComponentType } from '@shared/enums/txActionComponentType'
import { ETranslations } from '@shared/locale/ETranslations'
import { formatWholeAmount } from '@shared/numbers/formatWholeAmount'
import type { ReplaceTxParams } from '@shared/routes'
import type { DecodedTx } from '@shared/types/decodedTx'
import { FeeBox } from './FeeBox'
import { customFee, useReplacement } from './useReplacement'

/**
 * The title also serves as the text of the confirm button. A further replace type needs an entry
 * here, or the page fails when it takes its texts apart.
 */
const texts = {
  [EReplaceTxType.SpeedUp]: {
    title: ETranslations.global_speed_up,
    description: ETranslations.send_speed_up_desc,
  },
  [EReplaceTxType.Cancel]: {
    title: ETranslations.send_cancel_transaction,
    description: ETranslations.send_cancel_transaction_desc,
  },
}

/** What a hardware device shows, too, to be compared. */
function ComparedDetails({ decodedTx }: { decodedTx: DecodedTx }) {
  return accountHelpers.isHwOrQrAccount({ accountId: decodedTx.accountId }) ? (
    // The details have the page's margin themselves.
    <YStack mx={-20}>
      <TxActionsListView decodedTx={decodedTx} componentType={ETxActionComponentType.DetailView} />
    </YStack>
  ) : null
}

/**
 * Takes the hook's result as props instead of calling the hook again: a second call would have its
 * own edited fee, its own uuid and its own load, apart from what the footer sends.
 */
type FeesProps = ReturnType<typeof useReplacement> & Pick<ReplaceTxParams, 'networkId'>

function Fees(props: FeesProps) {
  const { replacement, hasFailed, reload, replacedFees, newFee, newFees, shortfall, canCancel, ...others } =
    props
  // These are what the fee's buttons need. While a transaction is being sent, both are disabled,
  // so the fee shown stays the one that was handed over.
  const { networkId, isEdited, setEditedFee, isSending } = others
  const { formatMessage } = useIntl()
  // Empty until the network is known, so the alert can still be written.
  const symbol = useNetwork({ networkId })?.symbol ?? ''
  // Has to come before the check for the spinner: after a failure there is no replacement either,
  // and the page would spin on without a way to retry.
  if (hasFailed) {
    return (
      <EmptyLoadFailure
        description={formatMessage({ id: ETranslations.send_fee_load_failed })}
        onRetry={reload}
      />
    )
  }
  // Nothing has been loaded yet. This also narrows the types, so that the rest can use the fees
  // without checks.
  if (!replacement || !replacedFees || !newFee || !newFees) return <Spinner size="large" my="$10" />

  // The editor gets the new fee both as the one level there is and as the custom fee, so it opens
  // with the values shown on the page, whether loaded or edited before. Applying stores the fee in
  // the hook; the dialog itself changes nothing on the page until then.
  const edit = () =>
    Dialog.show({
      title: formatMessage({ id: ETranslations.swap_history_detail_network_fee }),
      renderContent: (
        <FeeEditor
          estimates={[{ levels: [newFee] }]}
          choice={customFee}
          customFee={newFee}
          replacedFee={replacement.replacedFee}
          onApply={({ feeInfo }) => setEditedFee(feeInfo)}
        />
      ),
    })
  return (
    <YStack gap="$2">
      {shortfall && (
        <Alert
          type="critical"
          icon="ErrorOutline"
          mb="$2"
          title={formatMessage(
            { id: ETranslations.msg__str_is_required_for_network_fees_top_up_str_to_make_tx },
            { symbol, amount: formatWholeAmount(shortfall) },
          )}
          description={canCancel ? formatMessage({ id: ETranslations.send_speed_up_short }) : undefined}
        />
      )}
      <ComparedDetails decodedTx={replacement.decodedTx} />
      <FeeBox title={formatMessage({ id: ETranslations.fee_original_fee })} fees={replacedFees} />
      <Icon name="ArrowBottomOutline" size="$5" color="$iconSubdued" alignSelf="center" />
      <FeeBox title={formatMessage({ id: ETranslations.fee_new_fee })} fees={newFees} isHighlighted>
        {isEdited && (
          <Button
            size="small"
            variant="tertiary"
            disabled={isSending}
            onPress={() => setEditedFee(undefined)}
          >
            {formatMessage({ id: ETranslations.global_reset })}
          </Button>
        )}
        <Button size="small" disabled={isSending} onPress={edit}>
          {formatMessage({ id: ETranslations.global_edit })}
        </Button>
      </FeeBox>
    </YStack>
  )
}

/** Sends a transaction in the place of a pending one. */
export function SendReplaceTx({ params }: { params: ReplaceTxParams }) {
  const { formatMessage } = useIntl()
  // The only call of the hook on this page. Fees and the footer share its result.
  const replacement = useReplacement(params)
  const { title, description } = texts[params.replaceType]
  const { newFees, shortfall, isSending, send, close } = replacement
  // Both checks are needed: the shortfall is also undefined while the fees are still loading or
  // have failed to load, and that alone would enable the button too early.
  const canSend = newFees !== undefined && shortfall === undefined
  return (
    <Page scrollEnabled onClose={close}>
      <Page.Header title={formatMessage({ id: title })} />
      <Page.Body px="$5" pb="$5" gap="$5">
        <SizableText size="$bodyLg" color="$textSubdued">
          {formatMessage({ id: description })}
        </SizableText>
        {replacement.isNeeded && params.replaceType === EReplaceTxType.Cancel && (
          <Alert
            type="warning"
            icon="InfoCircleOutline"
            title={formatMessage({ id: ETranslations.send_cancel_needed })}
          />
        )}
        <Fees {...replacement} networkId={params.networkId} />
      </Page.Body>
      <ReadFooter
        onConfirmText={formatMessage({ id: title })}
        confirmButtonProps={{ loading: isSending, disabled: !canSend }}
        onConfirm={send}
      />
    </Page>
  )
}
