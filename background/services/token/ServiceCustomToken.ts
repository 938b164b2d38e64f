import { backgroundClass } from '../../api/backgroundClass'
import { ServiceBase } from '../../api/ServiceBase'

@backgroundClass()
export class ServiceCustomToken extends ServiceBase {}
