/*
 * Puts the name field and two selectors of the derive type on one page for trial. The form holds
 * the name and the derive type, while the network is state beside it: choosing a segment renders
 * both selectors again with the new network id.
 */
import { useState } from 'react'
import { Form, SegmentControl, useForm } from '@components/index'
import { DeriveTypeSelectorFormField } from '@kit/components/DeriveTypeSelector/DeriveTypeSelectorFormField'
import { DeriveTypeSelectorTriggerGlobalStandAlone } from '@kit/components/DeriveTypeSelector/DeriveTypeSelectorTriggerGlobalStandAlone'
import { RenameInputWithNameSelector } from '@kit/components/RenameInputWithNameSelector/RenameInputWithNameSelector'
import { EChangeHistoryContentType, EChangeHistoryEntityType } from '@shared/enums/changeHistory'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { Layout } from '@components/gallery/Layout'

const { btc, ltc, sol } = presetNetworksMap
const wallet = {
  entityId: 'hd-1',
  entityType: EChangeHistoryEntityType.Wallet,
  contentType: EChangeHistoryContentType.Name,
}

function Demo() {
  // These keys have to match the `name` and `fieldName` given below, or the fields would start
  // without their defaults.
  const form = useForm({ defaultValues: { name: 'Savings', deriveType: '' } })
  // Widened to `string`, because the choice comes back through `String(chosen)`, which the
  // compiler can't tell to be one of the preset ids.
  const [networkId, setNetworkId] = useState<string>(btc.id)
  return (
    <Form form={form}>
      <Form.Field label="Name" name="name">
        <RenameInputWithNameSelector nameHistoryInfo={wallet} />
      </Form.Field>
      <SegmentControl
        value={networkId}
        options={[btc, ltc, sol].map(({ id, name }) => ({ value: id, label: name }))}
        onChange={(chosen) => setNetworkId(String(chosen))}
      />
      <DeriveTypeSelectorFormField networkId={networkId} fieldName="deriveType" />
      <DeriveTypeSelectorTriggerGlobalStandAlone networkId={networkId} />
    </Form>
  )
}

const WalletFormsStory = () => (
  <Layout
    componentName="WalletForms"
    getFilePath={() => 'packages/kit/src/gallery/stories/WalletForms.tsx'}
    elements={[{ title: '', element: Demo }]}
  />
)

export default WalletFormsStory
