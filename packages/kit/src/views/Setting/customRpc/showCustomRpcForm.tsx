import { Dialog, Input, Select } from '@components/index'
import { NetworkAvatar } from '@kit/components/NetworkAvatar/NetworkAvatar'
import { isWebAddress } from '@kit/utils/isWebAddress'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { saveCustomRpc } from './changeCustomRpc'

type CustomRpcFormProps = {
  /** To choose from; the first one is chosen. */
  networks: readonly ServerNetwork[]
  /** The node that is to be changed. */
  current?: { rpc: string; enabled: boolean }
}

/** Asks for the address of a node, and keeps it when the node answers for the network. */
export function showCustomRpcForm({ networks, current }: CustomRpcFormProps): void {
  const { formatMessage } = appLocale.intl
  const items = networks.map((network) => ({
    value: network.id,
    label: network.name,
    leading: <NetworkAvatar networkId={network.id} />,
  }))
  Dialog.show({
    title: formatMessage({
      id: current ? ETranslations.custom_rpc_edit_title : ETranslations.custom_rpc_cta_label,
    }),
    renderContent: (
      <Dialog.Form formProps={{ defaultValues: { networkId: networks[0]?.id, rpc: current?.rpc ?? '' } }}>
        <Dialog.FormField name="networkId" label={formatMessage({ id: ETranslations.global_network })}>
          <Select
            title={formatMessage({ id: ETranslations.global_select_network })}
            items={items}
            disabled={current !== undefined}
          />
        </Dialog.FormField>
        <Dialog.FormField
          name="rpc"
          label={formatMessage({ id: ETranslations.form_rpc_url })}
          rules={{
            validate: (value: string) =>
              isWebAddress(value) || formatMessage({ id: ETranslations.form_url_invalid }),
          }}
        >
          <Input
            size="large"
            inputMode="url"
            autoCapitalize="none"
            autoCorrect={false}
            autoComplete="off"
            placeholder="https://"
          />
        </Dialog.FormField>
      </Dialog.Form>
    ),
    onConfirmText: formatMessage({ id: ETranslations.global_save }),
    onConfirm: async ({ getForm, preventClose, isExist }) => {
      const form = getForm()
      const network = networks.find(({ id }) => id === form?.getValues('networkId'))
      if (!form || !network) return
      try {
        const customRpc = {
          networkId: network.id,
          rpc: String(form.getValues('rpc')).trim(),
          enabled: current?.enabled ?? true,
          isCustomNetwork: false,
        }
        if (!(await saveCustomRpc(customRpc, isExist))) preventClose()
      } catch {
        const id = ETranslations.custom_rpc_other_network
        form.setError('rpc', { message: formatMessage({ id }, { network: network.name }) })
        preventClose()
      }
    },
  })
}
