import axios from 'axios'
import { installRequestLayer } from './installRequestLayer'

/** The client library's global instance, from here on with the app's transport and checks. */
export const httpClient = installRequestLayer(axios)
