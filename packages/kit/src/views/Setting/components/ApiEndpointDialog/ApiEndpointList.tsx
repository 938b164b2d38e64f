/*
 * Lists the stored API endpoints and lets the user add, edit, switch or delete them. The rows come
 * from the settings atom, while each change goes through one function that reads the stored list
 * anew, writes the updated one and then tells the parent.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useDevSettingsPersistAtom } from '@background/states/atoms'
import { Button, Dialog, SizableText, YStack } from '@components/index'
import type { ApiEndpoint } from '@shared/endpoints/endpoints'
import { putEndpoint } from './apiEndpoints'
import { showApiEndpointForm } from './ApiEndpointForm'
import { ApiEndpointListItem } from './ApiEndpointListItem'

/** `onRefresh` hears of each change. */
export function ApiEndpointList({ onRefresh }: { onRefresh: () => void }) {
  const [{ settings }] = useDevSettingsPersistAtom()
  const endpoints = settings?.apiEndpoints ?? []

  // Takes a function in place of a finished list, so that each change applies to what is stored
  // now and not to what was rendered when a dialog opened.
  const change = async (update: (known: readonly ApiEndpoint[] | undefined) => readonly ApiEndpoint[]) => {
    const { serviceDevSetting } = backgroundApiProxy
    // The form may have been open while the list changed.
    const current = (await serviceDevSetting.getDevSetting()).settings?.apiEndpoints
    await serviceDevSetting.updateDevSetting('apiEndpoints', update(current))
    // Comes after the write has finished, so a failed write isn't announced.
    onRefresh()
  }
  const save = (endpoint: ApiEndpoint) => change((known) => putEndpoint(known, endpoint))
  const askToDelete = (id: string, name: string) => {
    Dialog.show({
      title: `Delete "${name}"?`,
      onConfirmText: 'Delete',
      confirmButtonProps: { variant: 'destructive' },
      // Compares by id, since names may repeat. If no list is stored yet, it counts as empty.
      onConfirm: () => change((known = []) => known.filter((endpoint) => endpoint.id !== id)),
    })
  }
  return (
    <YStack gap="$4">
      {endpoints.length === 0 && (
        <SizableText color="$textSubdued">All requests go to the usual servers.</SizableText>
      )}
      <YStack mx={-20}>
        {endpoints.map((config) => (
          <ApiEndpointListItem
            key={config.id}
            config={config}
            onToggleEnabled={(_id, enabled) => void save({ ...config, enabled })}
            onEdit={(endpoint) => showApiEndpointForm({ endpoint, onSave: save })}
            onDelete={askToDelete}
          />
        ))}
      </YStack>
      <Button size="large" onPress={() => showApiEndpointForm({ onSave: save })}>
        Add
      </Button>
    </YStack>
  )
}
