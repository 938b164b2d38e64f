/*
 * Lists the networks found to have address types, each as a row that opens a selector for its
 * type. The networks are loaded once when the page mounts. The selector component supplies the
 * current label and the press handler, and this page decides only how the row looks.
 */
import { useIntl } from 'react-intl'
import { Icon, Page, SizableText, XStack } from '@components/index'
import { DeriveTypeSelectorTriggerGlobalStandAlone } from '@kit/components/DeriveTypeSelector/DeriveTypeSelectorTriggerGlobalStandAlone'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { NetworkAvatar } from '@kit/components/NetworkAvatar/NetworkAvatar'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { ETranslations } from '@shared/locale/ETranslations'
import { findNetworksWithAddressTypes } from '../addressTypes/findNetworksWithAddressTypes'

/** The type of address that each network's accounts have, unless a page asks for another one. */
export default function SettingAccountDerivationModal() {
  const { formatMessage } = useIntl()
  // The empty initial result lets the page map over the networks on its first render, so it shows
  // just the header until they arrive.
  const { result: networks } = usePromiseResult(findNetworksWithAddressTypes, [], { initResult: [] })
  // The row has to pass on the selector's onPress, or nothing would open. On extra small screens
  // the row wraps, and the label's full-width basis pushes it onto a line of its own, aligned to
  // the end.
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.address_type_selector_title })} />
      <Page.Body py="$2">
        {networks.map(({ id, name }) => (
          <DeriveTypeSelectorTriggerGlobalStandAlone
            key={id}
            networkId={id}
            placement="bottom-end"
            renderTrigger={({ label, onPress }) => (
              <ListItem
                role="button"
                aria-haspopup="dialog"
                title={name}
                renderAvatar={<NetworkAvatar networkId={id} size="$8" />}
                $xs={{ flexWrap: 'wrap' }}
                onPress={onPress}
              >
                <XStack alignItems="center" gap="$3" $xs={{ flexBasis: '100%', justifyContent: 'flex-end' }}>
                  <SizableText size="$bodyLg" color="$textSubdued">
                    {label}
                  </SizableText>
                  <Icon name="ChevronGrabberVerOutline" size="$5" color="$iconSubdued" />
                </XStack>
              </ListItem>
            )}
          />
        ))}
      </Page.Body>
    </Page>
  )
}
