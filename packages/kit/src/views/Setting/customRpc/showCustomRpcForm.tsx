import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Dialog, Input, Select } from '@components/index'
import { NetworkAvatar } from '@kit/components/NetworkAvatar/NetworkAvatar'
import { findNodeProblem } from '@kit/utils/findNodeProblem'
import { isWebAddress } from '@kit/utils/isWebAddress'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { bitcoinPresetNetworks } from '@shared/networks/bitcoinPresetNetworks'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { saveCustomRpc } from './changeCustomRpc'

type CustomRpcFormProps = {
  /** To choose from; the first one is chosen. */
  networks: readonly ServerNetwork[]
  /** The node that is to be changed. */
  current?: { rpc: string; enabled: boolean }
  onSaved?: () => void
}

/** The wallet asks these by the paths of an indexer, which their nodes don’t know. */
const indexedNetworkIds = new Set<string | undefined>(
  Object.values(bitcoinPresetNetworks).map(({ id }) => id),
)

function CustomRpcFields({ networks, current }: CustomRpcFormProps) {
  const { formatMessage } = useIntl()
  const [networkId, setNetworkId] = useState(networks[0]?.id)
  const network = networks.find(({ id }) => id === networkId)
  return (
    <>
      <Dialog.FormField name="networkId" label={formatMessage({ id: ETranslations.global_network })}>
        <Select
          title={formatMessage({ id: ETranslations.global_select_network })}
          items={networks.map(({ id, name }) => ({
            value: id,
            label: name,
            leading: <NetworkAvatar networkId={id} />,
          }))}
          disabled={current !== undefined}
          onChange={setNetworkId}
        />
      </Dialog.FormField>
      <Dialog.FormField
        name="rpc"
        label={formatMessage({ id: ETranslations.form_rpc_url })}
        description={
          indexedNetworkIds.has(networkId) &&
          formatMessage({ id: ETranslations.custom_rpc_indexer_desc }, { network: network?.name })
        }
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
    </>
  )
}

function describeFailure({ error, network }: { error: unknown; network: ServerNetwork }): string {
  const id = indexedNetworkIds.has(network.id)
    ? ETranslations.custom_rpc_no_indexer
    : ETranslations.custom_rpc_other_network
  return findNodeProblem(error) ?? appLocale.intl.formatMessage({ id }, { network: network.name })
}

/** Asks for the address of a node, and keeps it when the node answers for the network. */
export function showCustomRpcForm({ networks, current, onSaved }: CustomRpcFormProps): void {
  const { formatMessage } = appLocale.intl
  Dialog.show({
    title: formatMessage({
      id: current ? ETranslations.custom_rpc_edit_title : ETranslations.custom_rpc_cta_label,
    }),
    renderContent: (
      <Dialog.Form formProps={{ defaultValues: { networkId: networks[0]?.id, rpc: current?.rpc ?? '' } }}>
        <CustomRpcFields networks={networks} current={current} />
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
        if (await saveCustomRpc(customRpc, isExist)) onSaved?.()
        else preventClose()
      } catch (error) {
        form.setError('rpc', { message: describeFailure({ error, network }) })
        preventClose()
      }
    },
  })
}
