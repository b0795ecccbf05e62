import { ErrorHandler, Injectable } from '@angular/core';
import { report } from '../core/api/report';

/** Logs uncaught errors to the console; the app keeps running. */
@Injectable()
export class AppErrorHandler implements ErrorHandler {
  handleError(error: unknown): void {
    report(error);
  }
}
