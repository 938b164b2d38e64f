import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Button } from '@components/index'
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
    const isSure = await askQuestion({
      title,
      description: formatMessage({ id: ETranslations.custom_network_delete_desc }, { network: networkName }),
      tone: 'destructive',
      onConfirmText: formatMessage({ id: ETranslations.global_delete }),
    })
    if (!isSure) return
    await tryWithToast(async () => {
      await backgroundApiProxy.serviceCustomRpc.deleteCustomNetwork({ networkId })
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
