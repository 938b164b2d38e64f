import 'axios'

declare module 'axios' {
  interface AxiosRequestConfig {
    /** False leaves a failing answer of our own servers to the caller: see `handleServerError`. */
    autoHandleError?: boolean
  }

  interface AxiosResponse {
    /** On answers of our own servers. */
    $requestId?: string
  }
}
