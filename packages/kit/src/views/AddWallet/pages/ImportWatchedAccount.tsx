/*
 * Takes a typed, pasted or scanned text and works out which networks it fits, first as an address
 * and then as a public key. Submitting the form runs detection, then the check on whether the text
 * was meant to be an address, and only then opens the network selection page with the result. The
 * account itself isn't added here. The text and what was detected travel on together as the
 * route's params.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Button, Form, SizableText, TextAreaInput, useForm } from '@components/index'
import { OnboardingLayout } from '@kit/components/OnboardingLayout/OnboardingLayout'
import { useScanAddress } from '@kit/hooks/scanQrCode/useScanAddress'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { askIfAddress } from '@kit/utils/askIfAddress'
import { mayBeKey } from '@kit/utils/mayBeKey'
import { errorToastHelpers } from '@shared/errors/errorToastHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import {
  EOnboardingPagesV2,
  type OnboardingPagesV2ParamList,
  type SelectPrivateKeyNetworkParams,
} from '@shared/routes'

const { serviceNetwork } = backgroundApiProxy

/** What is watched is kept, and sent to the server. */
async function checkIsMeant(params: SelectPrivateKeyNetworkParams): Promise<boolean> {
  // Only a text detected as an address can lead to the question; a public key passes straight
  // through.
  if (params.importType !== 'address') return true
  const { input: text, detectedNetworks } = params
  // The groups are flattened to plain ids: networks [a, b] in one group and [c] in another give
  // [a, b, c].
  const networkIds = detectedNetworks.flatMap(({ networks }) => networks.map(({ networkId }) => networkId))
  // The user is asked only if the text may be a key on one of these networks, and the answer then
  // decides.
  return !(await mayBeKey({ text, networkIds })) || askIfAddress()
}

/** Most texts can only be one of both. */
async function detectNetworks(input: string): Promise<SelectPrivateKeyNetworkParams | undefined> {
  // The order settles ties: a text that fits both ways counts as an address, and the public key
  // lookup isn't run.
  const byAddress = await serviceNetwork.detectNetworksByAddress({ address: input })
  if (byAddress.detectedNetworks.length > 0) return { importType: 'address', input, ...byAddress }
  const byPublicKey = await serviceNetwork.detectNetworksByPublicKey({ publicKey: input })
  if (byPublicKey.detectedNetworks.length > 0) return { importType: 'publicKey', input, ...byPublicKey }
  // Undefined means that both lookups worked and found nothing, which becomes an error at the
  // field. A lookup that fails throws instead and ends up as a toast.
  return undefined
}

export default function ImportWatchedAccount() {
  const intl = useIntl()
  const navigation = useAppNavigation<OnboardingPagesV2ParamList>()
  const form = useForm({ defaultValues: { input: '' } })
  const scanAddress = useScanAddress()
  const [isLoading, setIsLoading] = useState(false)
  const label = intl.formatMessage({ id: ETranslations.onboarding_watch_input })

  const handleConfirm = form.handleSubmit(async ({ input }) => {
    setIsLoading(true)
    try {
      const params = await detectNetworks(input.trim())
      if (params) {
        // If the user says no, the page stays as it is, with the text still in the field.
        if (await checkIsMeant(params)) navigation.push(EOnboardingPagesV2.SelectPrivateKeyNetwork, params)
      } else {
        form.setError('input', {
          message: intl.formatMessage({ id: ETranslations.onboarding_watch_unknown }),
        })
      }
    } catch (error) {
      errorToastHelpers.toastIfError(error)
    } finally {
      // Reached on each way out, also after a "no" or a failed lookup, so the button doesn't go on
      // loading.
      setIsLoading(false)
    }
  })

  return (
    <OnboardingLayout>
      <OnboardingLayout.Header title={intl.formatMessage({ id: ETranslations.onboarding_watch_title })} />
      <OnboardingLayout.Body
        footer={
          <Button
            variant="primary"
            size="large"
            loading={isLoading}
            disabled={!form.watch('input').trim()}
            onPress={() => handleConfirm()}
          >
            {intl.formatMessage({ id: ETranslations.global_continue })}
          </Button>
        }
      >
        <SizableText size="$bodyLg" color="$textSubdued" mb="$5">
          {intl.formatMessage({ id: ETranslations.onboarding_watch_explained })}
        </SizableText>
        <Form form={form}>
          <Form.Field name="input">
            <TextAreaInput
              size="large"
              aria-label={label}
              placeholder={label}
              autoCapitalize="none"
              autoComplete="off"
              autoCorrect={false}
              spellCheck={false}
              allowPaste
              allowScan
              startScanQrCode={scanAddress}
              allowClear
            />
          </Form.Field>
        </Form>
      </OnboardingLayout.Body>
    </OnboardingLayout>
  )
}
