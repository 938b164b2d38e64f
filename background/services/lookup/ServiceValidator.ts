import { backgroundClass } from '../../api/backgroundClass'
import { ServiceBase } from '../../api/ServiceBase'

@backgroundClass()
export class ServiceValidator extends ServiceBase {}
