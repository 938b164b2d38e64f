/*
 * Offers two text files for export, one with custom networks and their tokens, the other with
 * custom RPC URLs. Each section pairs a load from the migration service with the writer for that
 * result, and `ExportSection` gets both together with a title and a filename.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Page, SizableText } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { ExportSection } from '../networkConfig/ExportSection'
import { writeNetworksAndTokens, writeRpcUrls } from '../networkConfig/writeNetworkConfig'

const { serviceV4Migration } = backgroundApiProxy

/**
 * `load` and `write` belong together: the writer takes the list that this load gives, so one can't
 * be exchanged without the other.
 */
const ExportCustomNetworkAndToken = () => (
  <ExportSection
    title={useIntl().formatMessage({ id: ETranslations.settings_export_network_config_custom_network_label })}
    filename="networks_and_tokens.txt"
    load={() => serviceV4Migration.getV4CustomNetworkIncludeTokens()}
    write={writeNetworksAndTokens}
  />
)

/**
 * Independent of the section above, with its own load and file. The title is the same in each
 * language, so it isn't translated.
 */
const ExportCustomRPC = () => (
  <ExportSection
    title="RPC"
    filename="rpc_urls.txt"
    load={() => serviceV4Migration.getV4CustomRpcUrls()}
    write={writeRpcUrls}
  />
)

/** Lets the user take along the networks that they added to the previous version. */
export default function ExportCustomNetworkConfigPage() {
  const { formatMessage } = useIntl()
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.settings_export_network_config_label })} />
      <Page.Body pb="$5">
        <SizableText size="$bodyLg" color="$textSubdued" px="$5" pt="$2">
          {formatMessage({ id: ETranslations.settings_export_network_config_desc })}
        </SizableText>
        <ExportCustomNetworkAndToken />
        <ExportCustomRPC />
      </Page.Body>
    </Page>
  )
}
