/*
 * Makes one attempt to save a custom network out of a form's submit, and gives each outcome its
 * own ending. The returned function passes the values that handleSubmit lets through to
 * saveCustomNetwork. Depending on the answer, the user gets a toast or an error at the rpcUrl
 * field, and only a saved network reaches onSaved.
 */
import { useIntl } from 'react-intl'
import { Toast, type FormInstance } from '@components/index'
import { useIsMounted } from '@kit/hooks/useIsMounted'
import { findNodeProblem } from '@kit/utils/findNodeProblem'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { CustomNetworkValues } from './CustomNetworkValues'
import { saveCustomNetwork } from './saveCustomNetwork'

/** Saves what the form holds, or says why it can't. */
export function useSaveNetwork(
  form: FormInstance<CustomNetworkValues>,
  askIsWanted?: Parameters<typeof saveCustomNetwork>[1],
): (onSaved: (network: ServerNetwork) => unknown) => Promise<unknown> {
  const { formatMessage } = useIntl()
  const isOpen = useIsMounted()
  const fail = (id: ETranslations) => Toast.error({ title: formatMessage({ id }) })
  return (onSaved) =>
    form.handleSubmit(async (values) => {
      try {
        const answer = await saveCustomNetwork(
          values,
          // A node may take its time, and the user refuse meanwhile.
          async (found) => isOpen() && (!askIsWanted || askIsWanted(found)),
        )
        // The user refused or the form is gone, so there is nobody to tell.
        if (answer.result === 'unwanted') return undefined
        if (answer.result === 'noNode') return fail(ETranslations.form_rpc_url_invalid)
        if (answer.result === 'exists') return fail(ETranslations.custom_network_network_exists_feedback_text)
        if (answer.result === 'otherNetwork') {
          const id = ETranslations.custom_network_chain_id_other
          return form.setError('rpcUrl', { message: formatMessage({ id }, { chainId: `${answer.chainId}` }) })
        }
        // Without the await, a rejection of onSaved would slip past this catch and no message
        // would appear.
        return await onSaved(answer.network)
      } catch (error) {
        // A problem that can be put into words belongs at the address field, anything else gets
        // the general toast.
        const message = findNodeProblem(error)
        if (message) return form.setError('rpcUrl', { message })
        return fail(ETranslations.custom_network_add_custom_network_failed_toast_text)
      }
    })()
}
