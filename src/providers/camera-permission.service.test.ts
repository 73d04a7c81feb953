import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { appState } from '@app/common/app-state';
import { CameraPermissionService } from './camera-permission.service';
import { UiTool } from './ui-tool';
