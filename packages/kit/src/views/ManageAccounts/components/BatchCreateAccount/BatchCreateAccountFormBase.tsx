/*
 * Collects a network, a first number and an amount, and hands them to the caller once they are
 * valid. The amount is checked against a limit that depends on the other two fields, so both of
 * these name `count` in their `deps` and have it checked again when they change. On all networks
 * the shortcuts are smaller and the button says create instead of continue.
 */
import { useIntl } from 'react-intl'
import { Form, Page, useForm } from '@components/index'
import { AmountInput } from '@kit/components/AccountNumbers/AmountInput'
import { ChainSelectorInput } from '@kit/components/ChainSelectorInput/ChainSelectorInput'
import {
  BATCH_CREATE_ACCONT_ALL_NETWORK_MAX_COUNT,
  BATCH_CREATE_ACCONT_MAX_COUNT,
  BATCH_CREATE_ACCONT_SINGLE_NETWORK_MAX_COUNT,
} from '@shared/constants/batchCreateAccounts'
import { ETranslations } from '@shared/locale/ETranslations'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { AdvancedSettingsFormField } from './AdvancedSettingsFormField'

export type BatchCreateAccountFormValues = {
  networkId: string
  /** Numbers, of which the first account has 1. */
  from: string
  /**
   * Valid from 1 up to what `limitOf` allows for the network and `from`.
   */
  count: string
}

type BatchCreateAccountFormBaseProps = {
  defaultNetworkId: string
  /** To choose from. */
  networkIds?: string[]
  /**
   * `from` and `count` arrive as strings, so the caller has to convert them.
   */
  onSubmit: (values: BatchCreateAccountFormValues) => unknown
}

/** How many accounts there may be from that number on. */
const limitOf = ({ networkId, from }: BatchCreateAccountFormValues) =>
  Math.min(
    networkHelpers.isAllNetwork({ networkId })
      ? BATCH_CREATE_ACCONT_ALL_NETWORK_MAX_COUNT
      : BATCH_CREATE_ACCONT_SINGLE_NETWORK_MAX_COUNT,
    BATCH_CREATE_ACCONT_MAX_COUNT - Number(from) + 1,
  )

/** Asks for accounts whose numbers follow each other, on one network or on all that most people use. */
export function BatchCreateAccountFormBase({
  defaultNetworkId,
  networkIds,
  onSubmit,
}: BatchCreateAccountFormBaseProps) {
  const { formatMessage } = useIntl()
  // Checks run with each change, because the confirm button follows `isValid`.
  const form = useForm<BatchCreateAccountFormValues>({
    mode: 'onChange',
    defaultValues: { networkId: defaultNetworkId, from: '1', count: '10' },
  })
  const isAllNetworks = networkHelpers.isAllNetwork({ networkId: form.watch('networkId') })
  // An empty or zero amount gives false, which makes the field invalid without a message, while
  // too large an amount gives the text with the limit.
  const checkCount = (count: string, values: BatchCreateAccountFormValues) => {
    // Near the end fewer accounts are left: from 2147483647 on there is room for 2. An empty
    // `from` counts as 0 and doesn't lower the limit, but its own `required` rule fails.
    const max = limitOf(values)
    const tooMany = formatMessage({ id: ETranslations.wallet_accounts_amount_limit }, { max })
    return Number(count) > 0 && (Number(count) <= max || tooMany)
  }
  return (
    <>
      <Form form={form} px="$5">
        <Form.Field
          name="networkId"
          label={formatMessage({ id: ETranslations.global_network })}
          rules={{ deps: 'count' }}
        >
          <ChainSelectorInput networkIds={networkIds} excludeAllNetworkItem={false} />
        </Form.Field>
        <Form.Field<BatchCreateAccountFormValues>
          name="count"
          label={formatMessage({ id: ETranslations.wallet_accounts_amount })}
          rules={{ validate: checkCount }}
        >
          <AmountInput shortcuts={isAllNetworks ? ['1', '5', '15'] : ['1', '10', '100']} />
        </Form.Field>
        <AdvancedSettingsFormField />
      </Form>
      <Page.Footer
        onConfirmText={formatMessage({
          id: isAllNetworks ? ETranslations.global_create : ETranslations.global_continue,
        })}
        confirmButtonProps={{ disabled: !form.formState.isValid }}
        onConfirm={() => form.handleSubmit((values) => onSubmit(values))()}
      />
    </>
  )
}
