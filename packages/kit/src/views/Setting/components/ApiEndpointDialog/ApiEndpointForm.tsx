/*
 * Shows a form in a dialog for adding or editing an API endpoint, and hands the finished one to
 * the caller, which stores it. The same origin reader serves twice: it checks the address while
 * the form is filled in, and reduces it to the stored form on saving.
 */
import { Dialog, Input, Select } from '@components/index'
import { EServiceEndpointEnum } from '@shared/endpoints/EServiceEndpointEnum'
import type { ApiEndpoint } from '@shared/endpoints/endpoints'
import { generateUUID } from '@shared/helpers/generateUUID'
import { readOrigin } from './apiEndpoints'
import { serviceModuleOptions } from './serviceModuleOptions'

/**
 * Has no id, as a new endpoint gets one only when it is saved.
 */
const newEndpoint = { name: '', serviceModule: EServiceEndpointEnum.Wallet, api: '', enabled: true }

const required = { value: true, message: 'This is required.' }
/**
 * A rule passes with true; a string fails it and is shown as the message.
 */
const checkAddress = (text: string) =>
  readOrigin(text) !== undefined ||
  'Enter a server without a path: https, or http on this computer, such as http://localhost:3000.'

type ApiEndpointFormProps = { endpoint?: ApiEndpoint }

export const ApiEndpointForm = ({ endpoint }: ApiEndpointFormProps) => (
  <Dialog.Form formProps={{ defaultValues: endpoint ?? newEndpoint }}>
    <Dialog.FormField name="name" label="Name" rules={{ required }}>
      <Input />
    </Dialog.FormField>
    <Dialog.FormField name="serviceModule" label="Service module">
      <Select title="Service module" items={serviceModuleOptions} />
    </Dialog.FormField>
    <Dialog.FormField
      name="api"
      label="Address"
      description="This server gets your login, and can answer as if it were ours. Use one that you trust."
      rules={{ required, validate: checkAddress }}
    >
      <Input placeholder="https://" inputMode="url" autoCapitalize="none" />
    </Dialog.FormField>
  </Dialog.Form>
)

/** `onSave` gets the endpoint under its old id, or a new one under one of its own. */
export function showApiEndpointForm({
  endpoint,
  onSave,
}: ApiEndpointFormProps & { onSave: (endpoint: ApiEndpoint) => unknown }) {
  Dialog.show({
    title: endpoint ? 'Edit API Endpoint' : 'Add API Endpoint',
    renderContent: <ApiEndpointForm endpoint={endpoint} />,
    onConfirmText: 'Save',
    onConfirm: async ({ getForm }) => {
      // Later parts win: what the form holds, then the edited endpoint, then the defaults. A field
      // that the form doesn't show thus keeps its former value.
      const values = { ...newEndpoint, ...endpoint, ...getForm()?.getValues() }
      // The id is kept on editing, so that the caller can find the entry to replace.
      await onSave({
        ...values,
        id: endpoint?.id ?? generateUUID(),
        name: values.name.trim(),
        api: readOrigin(values.api) ?? '',
      })
    },
  })
}
