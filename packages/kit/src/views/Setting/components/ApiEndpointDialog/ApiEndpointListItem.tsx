import { Switch } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import type { ApiEndpoint } from '@shared/endpoints/endpoints'
import { serviceModuleLabels } from './serviceModuleOptions'

type ApiEndpointListItemProps = {
  config: ApiEndpoint
  onToggleEnabled: (id: string, enabled: boolean) => void
  onEdit: (config: ApiEndpoint) => void
  onDelete: (id: string, name: string) => void
}

export const ApiEndpointListItem = ({
  config,
  onToggleEnabled,
  onEdit,
  onDelete,
}: ApiEndpointListItemProps) => (
  <ListItem title={config.name} subtitle={`${serviceModuleLabels[config.serviceModule]}: ${config.api}`}>
    <Switch
      size="small"
      aria-label={config.name}
      value={config.enabled}
      onChange={(isOn) => onToggleEnabled(config.id, isOn)}
    />
    <ListItem.IconButton icon="PencilOutline" title={`Edit ${config.name}`} onPress={() => onEdit(config)} />
    <ListItem.IconButton
      icon="DeleteOutline"
      title={`Delete ${config.name}`}
      onPress={() => onDelete(config.id, config.name)}
    />
  </ListItem>
)
