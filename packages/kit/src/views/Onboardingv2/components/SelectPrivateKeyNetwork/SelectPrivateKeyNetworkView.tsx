/*
 * Lets the user choose a network group for a key or an address, name the account and add it. The
 * choice of a group lives in state, while the name and the derivation type live in the form;
 * submit brings them together and passes them to addDetectedAccount. The first account that comes
 * back is announced, selected on the home scene's selector and then shown by going to the main
 * area. The order matters: the selection is awaited before the navigation, so the main area opens
 * with the new account already chosen.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Button, Empty, Form, Input, SizableText, useForm, YStack } from '@components/index'
import { DeriveTypeSelectorFormField } from '@kit/components/DeriveTypeSelector/DeriveTypeSelectorFormField'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { useUserWalletProfile } from '@kit/hooks/useUserWalletProfile'
import { useAccountSelectorActions } from '@kit/states/jotai/contexts/accountSelector'
import { MAX_LENGTH_ACCOUNT_NAME } from '@shared/constants/nameLengths'
import { PasswordPromptDialogCancel } from '@shared/errors'
import { errorToastHelpers } from '@shared/errors/errorToastHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { ERootRoutes, type EOnboardingPagesV2, type OnboardingPagesV2ParamList } from '@shared/routes'
import { OnboardingLayout } from '../OnboardingLayout/OnboardingLayout'
import { addDetectedAccount } from './addDetectedAccount'
import { NetworkGroupItem } from './NetworkGroupItem'
import { toastSuccessWhenImportAddressOrPrivateKey } from './toastSuccessWhenImportAddressOrPrivateKey'

/**
 * deriveType stays undefined for an address, because its field isn't rendered then.
 */
type Values = { deriveType?: string; accountName: string }

export function SelectPrivateKeyNetworkView() {
  const intl = useIntl()
  const navigation = useAppNavigation()
  const { params } = useAppRoute<OnboardingPagesV2ParamList, EOnboardingPagesV2.SelectPrivateKeyNetwork>()
  const { detectedNetworks, importType } = params
  const actions = useAccountSelectorActions()
  const { isSoftwareWalletOnlyUser } = useUserWalletProfile()
  // A single group needs no choice, so it is chosen from the start; with two or more the user has
  // to pick. The initial value is read on the first render only.
  const [impl, setImpl] = useState(detectedNetworks.length === 1 ? detectedNetworks[0].impl : undefined)
  const [isLoading, setIsLoading] = useState(false)
  const form = useForm<Values>({ defaultValues: { accountName: '' } })
  // The first network stands for its whole group: if the chosen group holds n1 and n2, the account
  // is added on n1. Each group must therefore have at least one network. With no group chosen this
  // is undefined, which disables the button.
  const networkId = detectedNetworks.find((group) => group.impl === impl)?.networks[0].networkId

  const submit = form.handleSubmit(async ({ accountName, deriveType }) => {
    // A submit can also come from the form itself, not just from the button, and it narrows the
    // type for the calls below.
    if (!networkId) return
    setIsLoading(true)
    try {
      // Trimming turns a name of spaces into an empty one, the same as leaving the optional field
      // blank.
      const added = await addDetectedAccount({ params, networkId, deriveType, name: accountName.trim() })
      const [account] = added.accounts
      if (!account) return
      toastSuccessWhenImportAddressOrPrivateKey({ ...added, accountId: account.id })
      // Slot 0 is the one that the page's provider enables.
      await actions.current.updateSelectedAccountForSingletonAccount({
        num: 0,
        networkId,
        walletId: added.walletId,
        othersWalletAccountId: account.id,
      })
      // With pop, the navigator goes back to the main route if it is already in the stack, instead
      // of putting a second one on top.
      navigation.navigate(ERootRoutes.Main, undefined, { pop: true })
      // Accounts that are only watched end here; the log entry below is for imported private keys.
      if (importType !== 'privateKey') return
      defaultLogger.account.wallet.walletAdded({
        status: 'success',
        addMethod: 'ImportWallet',
        details: { importType },
        isSoftwareWalletOnlyUser,
      })
    } catch (error) {
      // Closing the password prompt is the user's own decision, so it shows no error and leaves
      // the page as it was for another try.
      if (!(error instanceof PasswordPromptDialogCancel)) errorToastHelpers.toastIfError(error)
    } finally {
      // Runs after the early return and after a failure too, so the button can't stay in its
      // loading state.
      setIsLoading(false)
    }
  })

  if (detectedNetworks.length === 0) {
    return (
      <OnboardingLayout>
        <OnboardingLayout.Header />
        <Empty
          flex={1}
          icon="SearchOutline"
          title={intl.formatMessage({ id: ETranslations.onboarding_network_none })}
          description={intl.formatMessage({ id: ETranslations.onboarding_network_none_desc })}
          buttonProps={{
            children: intl.formatMessage({ id: ETranslations.global_back }),
            onPress: navigation.pop,
          }}
        />
      </OnboardingLayout>
    )
  }
  return (
    <OnboardingLayout>
      <OnboardingLayout.Header title={intl.formatMessage({ id: ETranslations.onboarding_network_title })} />
      <OnboardingLayout.Body
        footer={
          <Button
            variant="primary"
            size="large"
            disabled={!networkId}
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
          {importType !== 'address' && (
            <DeriveTypeSelectorFormField networkId={networkId} fieldName="deriveType" />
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
