import { ErrorHandler, Injectable } from '@angular/core';
import { report } from '../core/api/report';

/** What nobody has caught ends in the console, and the app goes on. */
@Injectable()
export class AppErrorHandler implements ErrorHandler {
  handleError(error: unknown): void {
    report(error);
  }
}
