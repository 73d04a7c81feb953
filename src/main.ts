import { bootstrapApplication } from '@angular/platform-browser';
import { AppComponent } from './root/app.component';
import { appConfig } from './root/app.config';

bootstrapApplication(AppComponent, appConfig).catch((error: unknown) => console.error(error));
