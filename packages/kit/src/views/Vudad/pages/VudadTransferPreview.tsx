/*
 * Reads the transfer text stored behind the handle in the route and lets the user pick from the
 * wallets in it. When the handle yields nothing, the page shows an empty state and ReceivedWallets
 * never mounts, so this page neither confirms receipt nor turns on exit prevention. Otherwise
 * ReceivedWallets does both on mount and keeps the selection that WalletList edits. The footer
 * hands data and selection to importSelected, whose onDone leaves the flow.
 */
import { useEffect, useState } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useVudadTransferAtom } from '@background/states/atoms'
import { Empty, Page } from '@components/index'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { ETranslations } from '@shared/locale/ETranslations'
import { pageSecrets, type EVudadPages, type VudadParamList } from '@shared/routes'
import type { TransferData } from '@shared/types/transferData'
import { useVudadTransferExit } from '../transfer/exit/useVudadTransferExit'
import { VudadTransferExitPrevent } from '../transfer/exit/VudadTransferExitPrevent'
import { importSelected } from '../transferPreview/importSelected'
import { useTransferSelection } from '../transferPreview/useTransferSelection'
import { WalletList } from '../transferPreview/WalletList'

function ReceivedWallets({ data }: { data: TransferData }) {
  const { formatMessage } = useIntl()
  const [{ shouldPreventExit }] = useVudadTransferAtom()
  const { exitTransferFlow, enableExitPrevention } = useVudadTransferExit()
  const selected = useTransferSelection(data.privateData)
  const { selection } = selected
  // Runs again if enableExitPrevention changes its identity, and would then confirm the same data
  // a second time.
  useEffect(() => {
    // The connection may have ended, and with it what keeps the user from losing all this.
    enableExitPrevention()
    // Not awaited, so the user can already choose while the confirmation is on its way.
    void backgroundApiProxy.serviceVudadTransfer.confirmReceivedData()
  }, [enableExitPrevention])

  // The selection has two levels, groups and then their items. One checked item in one group is
  // enough, while an empty selection gives false and keeps the button disabled.
  const isAnySelected = Object.values(selection).some((items) =>
    Object.values(items).some(({ checked }) => checked),
  )
  return (
    <>
      <VudadTransferExitPrevent shouldPreventRemove={shouldPreventExit} />
      <WalletList data={data.privateData} {...selected} />
      <Page.Footer
        onConfirmText={formatMessage({ id: ETranslations.vudad_import_action })}
        confirmButtonProps={{ disabled: !isAnySelected }}
        onConfirm={() =>
          tryWithToast(() => importSelected({ data, selection, onDone: () => exitTransferFlow(0) }))
        }
      />
    </>
  )
}

/** Wallets that have just arrived from another device. The user chooses which of them this one gets. */
export default function PageVudadTransferPreview() {
  const { formatMessage } = useIntl()
  const { params } = useAppRoute<VudadParamList, EVudadPages.VudadTransferPreview>()
  // The initializer reads and parses for the first render only. Later renders keep the same
  // object, even if the handle in the params changes.
  const [data] = useState<TransferData | undefined>(() => {
    const text = pageSecrets.read(params.transferDataHandle)
    return text && JSON.parse(text)
  })
  return (
    <Page>
      <Page.Header title={formatMessage({ id: ETranslations.vudad_import_choose })} />
      <Page.Body>
        {data ? (
          <ReceivedWallets data={data} />
        ) : (
          <Empty
            flex={1}
            icon="WalletOutline"
            title={formatMessage({ id: ETranslations.vudad_import_gone })}
            description={formatMessage({ id: ETranslations.vudad_import_gone_desc })}
          />
        )}
      </Page.Body>
    </Page>
  )
}
