/*
 * Draws a button that deletes a custom network once the user has agreed. It first finds out
 * whether a payment is still waiting there, so that the question can carry a warning. After the
 * deletion it leaves the page and then calls `onDeleteSuccess`.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Alert, Button } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { askQuestion } from '@kit/utils/askQuestion'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { ETranslations } from '@shared/locale/ETranslations'

type DeleteNetworkButtonProps = { networkId: string; networkName: string; onDeleteSuccess?: () => void }

export function DeleteNetworkButton({ networkId, networkName, onDeleteSuccess }: DeleteNetworkButtonProps) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const title = formatMessage({ id: ETranslations.custom_network_delete })

  const ask = async () => {
    const { serviceCustomRpc } = backgroundApiProxy
    // What can't be read must not keep anybody from deleting it.
    const isPaymentWaiting = await serviceCustomRpc.checkHasWaitingPayment({ networkId }).catch(() => false)
    // A waiting payment adds the alert but doesn't block anything: the user can still agree.
    const isSure = await askQuestion({
      title,
      description: formatMessage({ id: ETranslations.custom_network_delete_desc }, { network: networkName }),
      tone: 'destructive',
      renderContent: isPaymentWaiting && (
        <Alert
          type="warning"
          icon="InfoCircleOutline"
          title={formatMessage({ id: ETranslations.custom_network_payment_waits })}
        />
      ),
      onConfirmText: formatMessage({ id: ETranslations.global_delete }),
    })
    if (!isSure) return
    // The three steps share one block, so if the deletion throws, the page stays open and
    // `onDeleteSuccess` isn't called.
    await tryWithToast(async () => {
      await serviceCustomRpc.deleteCustomNetwork({ networkId })
      navigation.pop()
      onDeleteSuccess?.()
    })
  }
  return (
    <Button variant="tertiary" size="large" icon="DeleteOutline" mt="$5" onPress={ask}>
      {title}
    </Button>
  )
}
