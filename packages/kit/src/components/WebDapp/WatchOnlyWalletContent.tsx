import { useState } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Button, useForm, YStack } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAccountSelectorActions } from '@kit/states/jotai/contexts/accountSelector'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { ETranslations } from '@shared/locale/ETranslations'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { ERootRoutes } from '@shared/routes'
import { ImportAddressCore, type WatchOnlyValues } from './ImportAddressCore'

const defaultValues: WatchOnlyValues = {
  method: 'address',
  networkId: presetNetworksMap.eth.id,
  addressValue: { raw: '', pending: false },
  publicKeyValue: '',
  accountName: '',
}

/** Adds an address without a wallet, and shows it on the home page. */
export function WatchOnlyWalletContent() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const actions = useAccountSelectorActions()
  const form = useForm<WatchOnlyValues>({ defaultValues })
  const [isAdding, setIsAdding] = useState(false)

  const add = async ({ method, networkId, accountName, deriveType, ...values }: WatchOnlyValues) => {
    const isPublicKey = method === 'publicKey'
    const { accounts, walletId } = await backgroundApiProxy.serviceAccount.addWatchingAccount({
      networkId,
      name: accountName.trim(),
      shouldCheckDuplicateName: true,
      input: isPublicKey ? values.publicKeyValue.trim() : (values.addressValue.resolved ?? ''),
      deriveType: isPublicKey ? deriveType : undefined,
    })
    const othersWalletAccountId = accounts[0].id
    await actions.current.updateSelectedAccountForSingletonAccount({
      num: 0,
      networkId,
      walletId,
      othersWalletAccountId,
    })
    navigation.navigate(ERootRoutes.Main, undefined, { pop: true })
  }
  const submit = form.handleSubmit(async (values) => {
    setIsAdding(true)
    await tryWithToast(() => add(values))
    setIsAdding(false)
  })
  return (
    <YStack gap="$5" py="$3">
      <ImportAddressCore form={form} />
      <Button variant="primary" size="large" loading={isAdding} onPress={() => submit()}>
        {formatMessage({ id: ETranslations.global_confirm })}
      </Button>
    </YStack>
  )
}
