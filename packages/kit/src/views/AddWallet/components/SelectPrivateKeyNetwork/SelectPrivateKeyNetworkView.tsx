/*
 * Lets the user choose one of the detected network groups, an address type and a name, then hands
 * them to `useAddDetectedAccount`. The chosen `impl` drives the rest: it gives the network ID,
 * which loads the address types, and it names the form field that holds the type. Confirm stays
 * disabled until these fit together, so a quick press after a change can't send the type of
 * another network.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Button, Form, Input, SizableText, useForm, YStack } from '@components/index'
import { DeriveTypeSelectorFormField } from '@kit/components/DeriveTypeSelector/DeriveTypeSelectorFormField'
import { OnboardingLayout } from '@kit/components/OnboardingLayout/OnboardingLayout'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { MAX_LENGTH_ACCOUNT_NAME } from '@shared/constants/nameLengths'
import { ETranslations } from '@shared/locale/ETranslations'
import type { SelectPrivateKeyNetworkParams } from '@shared/routes'
import { loadKeyDeriveInfos } from './loadKeyDeriveInfos'
import { NetworkGroupItem } from './NetworkGroupItem'
import { useAddDetectedAccount } from './useAddDetectedAccount'

type Values = {
  /** By chain implementation: another network's type would open accounts that no other wallet finds. */
  deriveTypes: Record<string, string>
  /**
   * May stay empty; it is trimmed on submit, so blanks count as no name.
   */
  accountName: string
}

/** On which network the account is opened first, and how it is called. */
export function SelectPrivateKeyNetworkView({ params }: { params: SelectPrivateKeyNetworkParams }) {
  const intl = useIntl()
  const { detectedNetworks, importType } = params
  const { add, isLoading } = useAddDetectedAccount(params)
  // A single group needs no choice. With several, nothing is chosen at first and Confirm waits.
  const [impl, setImpl] = useState(detectedNetworks.length === 1 ? detectedNetworks[0].impl : undefined)
  // The first network stands for its group, whose networks share their accounts.
  const networkId = detectedNetworks.find((group) => group.impl === impl)?.networks[0].networkId
  // The result carries the ID it was loaded for. After a switch the old one may still be there,
  // and the comparison in the form below hides it until both IDs match.
  const { result: fitting } = usePromiseResult(
    async () => networkId && { networkId, enabledItems: await loadKeyDeriveInfos({ params, networkId }) },
    [params, networkId],
  )
  const form = useForm<Values>({ defaultValues: { deriveTypes: {}, accountName: '' } })
  // Each `impl` has its own field, such as `deriveTypes.btc`, so a switch never reads another
  // network's type, and a switch back finds the earlier one.
  const deriveType = impl && form.watch(`deriveTypes.${impl}`)
  // An address is complete by itself; a key opens different accounts by type and has to wait for
  // one.
  const isReady = networkId && (importType === 'address' || deriveType)
  const submit = form.handleSubmit(async ({ accountName }) => {
    // Checked here too, so that a submit that doesn't come from the button is held to the same
    // rule.
    if (isReady) await add({ networkId, deriveType, name: accountName.trim() })
  })

  return (
    <OnboardingLayout>
      <OnboardingLayout.Header title={intl.formatMessage({ id: ETranslations.onboarding_network_title })} />
      <OnboardingLayout.Body
        footer={
          <Button
            variant="primary"
            size="large"
            disabled={!isReady}
            loading={isLoading}
            onPress={() => submit()}
          >
            {intl.formatMessage({ id: ETranslations.global_confirm })}
          </Button>
        }
      >
        <SizableText size="$bodyLg" color="$textSubdued" mb="$5">
          {intl.formatMessage({ id: ETranslations.onboarding_network_desc })}
        </SizableText>
        <YStack role="radiogroup" gap="$3" mb="$6">
          {detectedNetworks.map((group) => (
            <NetworkGroupItem
              key={group.impl}
              networks={group.networks}
              isChosen={group.impl === impl}
              onPress={() => setImpl(group.impl)}
            />
          ))}
        </YStack>
        <Form form={form}>
          {importType !== 'address' && fitting && fitting.networkId === networkId && (
            <DeriveTypeSelectorFormField {...fitting} fieldName={`deriveTypes.${impl}`} />
          )}
          <Form.Field
            name="accountName"
            label={intl.formatMessage({ id: ETranslations.onboarding_account_name })}
            optional
          >
            <Input size="large" maxLength={MAX_LENGTH_ACCOUNT_NAME} />
          </Form.Field>
        </Form>
      </OnboardingLayout.Body>
    </OnboardingLayout>
  )
}
