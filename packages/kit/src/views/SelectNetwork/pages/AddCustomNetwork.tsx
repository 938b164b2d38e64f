/*
 * Shows the form for a custom network and saves it from the page's footer. The route's params fill
 * in the first values and decide between adding and editing. On success the page confirms with a
 * toast and closes itself, and the opener hears of the network a little later.
 */
import { useIntl } from 'react-intl'
import { Page, Toast, useForm } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { setTimeoutPromised } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { ChainSelectorParamList, EChainSelectorPages } from '@shared/routes'
import { askAboutNamesake } from '../customNetwork/askAboutNamesake'
import { CustomNetworkForm } from '../customNetwork/CustomNetworkForm'
import { getFirstValues, type CustomNetworkValues } from '../customNetwork/CustomNetworkValues'
import { DeleteNetworkButton } from '../customNetwork/DeleteNetworkButton'
import { useSaveNetwork } from '../customNetwork/useSaveNetwork'

/** The lists of networks know of the new one by then. */
const TELL_DELAY_MS = 500

/** Adds an EVM network by the address of one of its nodes, or changes one that was added. */
export default function AddCustomNetwork() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const { params } = useAppRoute<ChainSelectorParamList, EChainSelectorPages.AddCustomNetwork>()
  const form = useForm<CustomNetworkValues>({ defaultValues: getFirstValues(params) })
  const isEdit = params.state === 'edit'
  // Here the user is asked about a namesake during the save, and a refusal leaves the page open
  // with the values as typed.
  const saveNetwork = useSaveNetwork(form, askAboutNamesake)
  const save = () =>
    saveNetwork((network) => {
      // Nothing waits for this timer: the page is popped first, and onSuccess runs after that. The
      // callback must therefore not count on this page still being there.
      void setTimeoutPromised(() => {
        params.onSuccess?.(network)
        defaultLogger.account.wallet.customNetworkAdded({ chainID: network.chainId })
      }, TELL_DELAY_MS)
      const id = isEdit
        ? ETranslations.feedback_change_saved
        : ETranslations.custom_network_add_custom_network_successfully_toast_text
      Toast.success({ title: formatMessage({ id }) })
      navigation.pop()
    })

  // When editing, the chain id is locked and the network can also be deleted.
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
      <Page.Footer onConfirmText={formatMessage({ id: ETranslations.global_save })} onConfirm={save} />
    </Page>
  )
}
