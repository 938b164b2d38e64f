import { useIntl } from 'react-intl'
import { Page, Toast, useForm } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { setTimeoutPromised } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { ChainSelectorParamList, EChainSelectorPages } from '@shared/routes'
import { CustomNetworkForm } from '../customNetwork/CustomNetworkForm'
import { getFirstValues, type CustomNetworkValues } from '../customNetwork/CustomNetworkValues'
import { DeleteNetworkButton } from '../customNetwork/DeleteNetworkButton'
import { saveCustomNetwork } from '../customNetwork/saveCustomNetwork'

/** The lists of networks know of the new one by then. */
const TELL_DELAY_MS = 500

/** Adds an EVM network by the address of one of its nodes, or changes one that was added. */
export default function AddCustomNetwork() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const { params } = useAppRoute<ChainSelectorParamList, EChainSelectorPages.AddCustomNetwork>()
  const form = useForm<CustomNetworkValues>({ defaultValues: getFirstValues(params) })
  const isEdit = params.state === 'edit'
  const fail = (id: ETranslations) => Toast.error({ title: formatMessage({ id }) })

  const save = form.handleSubmit(async (values) => {
    try {
      const answer = await saveCustomNetwork(values)
      if (answer.result === 'noNode') return fail(ETranslations.form_rpc_url_invalid)
      if (answer.result === 'exists') return fail(ETranslations.custom_network_network_exists_feedback_text)
      if (answer.result === 'otherNetwork') {
        const id = ETranslations.custom_network_chain_id_other
        return form.setError('rpcUrl', { message: formatMessage({ id }, { chainId: `${answer.chainId}` }) })
      }
      const { network } = answer
      void setTimeoutPromised(() => {
        params.onSuccess?.(network)
        defaultLogger.account.wallet.customNetworkAdded({ chainID: network.chainId })
      }, TELL_DELAY_MS)
      const id = isEdit
        ? ETranslations.feedback_change_saved
        : ETranslations.custom_network_add_custom_network_successfully_toast_text
      Toast.success({ title: formatMessage({ id }) })
      return navigation.pop()
    } catch {
      return fail(ETranslations.custom_network_add_custom_network_failed_toast_text)
    }
  })

  return (
    <Page scrollEnabled>
      <Page.Header
        title={formatMessage({
          id: isEdit ? ETranslations.custom_network_edit_title : ETranslations.settings_add_network,
        })}
      />
      <Page.Body px="$5" pb="$5">
        <CustomNetworkForm form={form} isChainIdLocked={isEdit} />
        {isEdit && <DeleteNetworkButton {...params} />}
      </Page.Body>
      <Page.Footer
        onConfirmText={formatMessage({ id: ETranslations.global_save })}
        onConfirm={() => save()}
      />
    </Page>
  )
}
