import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Form, Input, SegmentControl, TextAreaInput, type FormInstance } from '@components/index'
import { AddressInput } from '@kit/components/AddressInput/AddressInput'
import type { AddressInputValue } from '@kit/components/AddressInput/AddressInputValue'
import { ChainSelectorInput } from '@kit/components/ChainSelectorInput/ChainSelectorInput'
import { DeriveTypeSelectorFormField } from '@kit/components/DeriveTypeSelector/DeriveTypeSelectorFormField'
import { useDebounce } from '@kit/hooks/useDebounce'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { MAX_LENGTH_ACCOUNT_NAME } from '@shared/constants/nameLengths'
import { ETranslations } from '@shared/locale/ETranslations'

export type WatchOnlyValues = {
  method: 'address' | 'publicKey'
  networkId: string
  addressValue: AddressInputValue
  publicKeyValue: string
  deriveType?: string
  accountName: string
}

/** What accounts can be watched by. */
const loadNetworks = () =>
  backgroundApiProxy.serviceNetwork.getPublicKeyExportOrWatchingAccountEnabledNetworks()

/** The form of an account that is only watched. */
export function ImportAddressCore({ form }: { form: FormInstance<WatchOnlyValues> }) {
  const { formatMessage } = useIntl()
  const { method, networkId, publicKeyValue } = form.watch()
  const publicKey = useDebounce(publicKeyValue.trim(), 250)
  const { result: networks = [] } = usePromiseResult(loadNetworks, [])
  const { publicKeyExportEnabled } = networks.find(({ network }) => network.id === networkId) ?? {}
  const isPublicKey = method === 'publicKey' && publicKeyExportEnabled
  const check = (input: string) =>
    backgroundApiProxy.serviceAccount.validateGeneralInputOfImporting({
      networkId,
      input,
      validateXpub: true,
    })
  const { result: checked } = usePromiseResult(() => check(publicKey), [networkId, publicKey])
  const validate = async (input: string) =>
    (await check(input.trim())).isValid || formatMessage({ id: ETranslations.onboarding_watch_unknown })

  return (
    <Form form={form}>
      <Form.Field name="networkId" label={formatMessage({ id: ETranslations.global_network })}>
        <ChainSelectorInput networkIds={networks.map(({ network }) => network.id)} />
      </Form.Field>
      {publicKeyExportEnabled && (
        <SegmentControl
          fullWidth
          value={method}
          onChange={(value) => form.setValue('method', value)}
          options={[
            { value: 'address', label: formatMessage({ id: ETranslations.global_address }) },
            { value: 'publicKey', label: formatMessage({ id: ETranslations.wallet_public_key }) },
          ]}
        />
      )}
      {isPublicKey ? (
        <Form.Field
          key="publicKey"
          name="publicKeyValue"
          label={formatMessage({ id: ETranslations.wallet_public_key })}
          rules={{ required: true, validate }}
        >
          <TextAreaInput
            size="large"
            autoCapitalize="none"
            autoCorrect={false}
            spellCheck={false}
            allowPaste
          />
        </Form.Field>
      ) : (
        <Form.Field
          key="address"
          name="addressValue"
          label={formatMessage({ id: ETranslations.global_address })}
          rules={{
            validate: ({ resolved, validateError }: AddressInputValue) =>
              resolved !== undefined ||
              (validateError?.message ?? formatMessage({ id: ETranslations.send_address_invalid })),
          }}
        >
          <AddressInput networkId={networkId} />
        </Form.Field>
      )}
      {isPublicKey && checked?.isValid && (
        <DeriveTypeSelectorFormField
          networkId={networkId}
          enabledItems={checked.deriveInfoItems}
          fieldName="deriveType"
        />
      )}
      <Form.Field
        name="accountName"
        label={formatMessage({ id: ETranslations.onboarding_account_name })}
        optional
      >
        <Input size="large" maxLength={MAX_LENGTH_ACCOUNT_NAME} />
      </Form.Field>
    </Form>
  )
}
