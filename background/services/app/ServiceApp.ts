import type { AppEventPayloads } from '@shared/eventBus/AppEventPayloads'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { backgroundClass } from '../../api/backgroundClass'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'

@backgroundClass()
export class ServiceApp extends ServiceBase {
  @backgroundMethod()
  showToast(toast: AppEventPayloads[EAppEventBusNames.ShowToast]): void {
    appEventBus.emit(EAppEventBusNames.ShowToast, toast)
  }
}
